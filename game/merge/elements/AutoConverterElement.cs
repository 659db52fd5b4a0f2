namespace Vantor.Game;

/// <summary>Turns into an item of the player a moment after it was placed. If the storage is full, it stays and waits for a tap.</summary>
public class AutoConverterElement : TapConverterElement
{
    public const float Delay = 0.3f;

    public AutoConverterElement() { }

    AutoConverterElement(AutoConverterElement source) : base(source) { }

    public override IElement Clone() => new AutoConverterElement(this);

    public override void Activate(IBoard board, IRecipe recipe)
    {
        base.Activate(board, recipe);
        SDK.Delay.CallIn(Convert, Delay, this);
    }

    public override void DeActivate()
    {
        SDK.Delay.CancelCallIn(this);
        base.DeActivate();
    }

    void Convert()
    {
        if (IsEnable && Board.ParentContext.Player.IsCurrent)
            MergeTools.Collect(this, ConvertData);
    }
}
