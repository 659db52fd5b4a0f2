namespace Vantor.Game;

/// <summary>One of the goods in the book; what the book tells of it is offered beside its name.</summary>
public sealed class GoodsBookEntry : BindableGUIItem<ILabeledIcon>
{
    public BDSprite Icon { get; } = new();
    public BDString Label { get; } = new();
    public BDString Info { get; } = new();

    protected override void ApplyData(ILabeledIcon good)
    {
        Icon.Value = good?.Icon;
        Label.Value = good?.Label;
        Info.Value = good?.Label + "_info";
    }
}
