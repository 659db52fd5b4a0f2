namespace Vantor.Engine;

/// <summary>When the text of such an asset leaves the field out, the field gets the asset of the same name in that folder, if there is one.</summary>
[AttributeUsage(AttributeTargets.Class, AllowMultiple = true)]
public sealed class DefaultAssetAttribute(string field, string folder) : Attribute
{
    public string Field { get; } = field;
    public string Folder { get; } = folder;
}
