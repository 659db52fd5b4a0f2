namespace Vantor.SDK;

/// <summary>Marks a field whose strings name parts of the main interface; see <see cref="GUIManager.UIParts"/>.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class UIPartAttribute : Attribute;
