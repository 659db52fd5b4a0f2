namespace Vantor.SDK;

/// <summary>Something that dialogs can list.</summary>
public interface ILabeledIcon
{
    Sprite Icon { get; }
    string Label { get; }
}
