/*
 * Acts as IEnumEditorAttribute with HideField preset to true, which a named argument can still
 * override.
 */
namespace Vantor.SDK;

[Obsolete("Use IEnumEditorAttribute.")]
public class CustomEnumEditorAttribute : IEnumEditorAttribute
{
    public CustomEnumEditorAttribute() => HideField = true;
}
