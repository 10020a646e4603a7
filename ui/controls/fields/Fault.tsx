type FaultProps = { className?: string; text: string | undefined }

/** Why a field is wrong. Screen readers tell it as soon as it comes; the field takes the same text as its `fault`. */
export const Fault = ({ className, text }: FaultProps) =>
  text && (
    <span role="alert" className={className}>
      {text}
    </span>
  )
