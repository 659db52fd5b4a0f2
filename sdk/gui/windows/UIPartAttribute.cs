namespace Vantor.SDK;

/// <summary>The texts of this field name parts of the main interface: see <see cref="GUIManager.UIParts"/>.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class UIPartAttribute : Attribute;
