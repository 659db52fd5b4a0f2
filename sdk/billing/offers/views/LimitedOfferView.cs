namespace Vantor.SDK;

/// <summary>Shows one offer inside a window.</summary>
public abstract class LimitedOfferView : GUIItem
{
    public abstract ILimitedOffer Offer { get; }

    public virtual void Init(ILimitedOffer offer) => Init();
}
