namespace Vantor.SDK;

/// <summary>A list entry that offers the icon and label of an item, or a sprite alone, to its binders.</summary>
public class LabeledIconView : BindableGUIItem<ILabeledIcon>, IBindableViewModel<Sprite>
{
    public BDSprite Icon { get; } = new();

    public BDString Label { get; } = new();

    [field: Stored, Description("chosen by designers for those who ask")]
    public BoundValue<bool> IsActive { get; private set; } = new();

    Sprite IBindableViewModel<Sprite>.DataContext
    {
        get => Icon.Value;
        set => Icon.Value = value;
    }

    protected override void ApplyData(ILabeledIcon objective)
    {
        Icon.Value = objective?.Icon;
        Label.Value = objective?.Label;
    }
}
