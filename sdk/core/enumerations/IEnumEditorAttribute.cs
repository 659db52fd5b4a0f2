namespace Vantor.SDK;

/// <summary>How tools show a field that holds an enumeration.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public class IEnumEditorAttribute : Attribute
{
    public bool HideField { get; set; }
}
