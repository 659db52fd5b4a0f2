namespace Vantor.Game;

/// <summary>A piece that does something to the whole board when it is tapped. It is not used up.</summary>
public abstract class BoosterElement : SimpleMergeElement
{
    protected BoosterElement() { }

    protected BoosterElement(IElement element) : base(element) { }

    public override void Tap()
    {
        if (IsEnable)
            Boost();
    }

    protected abstract void Boost();
}
