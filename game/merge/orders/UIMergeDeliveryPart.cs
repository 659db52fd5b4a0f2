namespace Vantor.Game;

/// <summary>A part of the merge window that is redrawn whenever the board's orders or the pieces for them change.</summary>
public abstract class UIMergeDeliveryPart : UISubMergeElement
{
    /// <summary>Null until the connector has announced the board's delivery, and for a board without one.</summary>
    protected EntityDelivery CurrentDelivery { get; private set; }

    public abstract void Refresh();

    protected override void OnShow()
    {
        CurrentDelivery = null;
        MergeDeliveryConnector.OnLoadDeliveryData += OnDeliverySelected;
        Tasks.OnGlobalUpdate += RefreshSoon;
        DeliveryController.OnGenerate += RefreshSoon;
        Board.OnElementAdded += RefreshSoon;
        Board.OnElementRemoved += RefreshSoon;
        Funnel.OnElementAdded += RefreshSoon;
        Funnel.OnElementRemoved += RefreshSoon;
        Refresh();
    }

    protected override void OnHide()
    {
        MergeDeliveryConnector.OnLoadDeliveryData -= OnDeliverySelected;
        Tasks.OnGlobalUpdate -= RefreshSoon;
        DeliveryController.OnGenerate -= RefreshSoon;
        Board.OnElementAdded -= RefreshSoon;
        Board.OnElementRemoved -= RefreshSoon;
        Funnel.OnElementAdded -= RefreshSoon;
        Funnel.OnElementRemoved -= RefreshSoon;
        Delay.CancelCallIn(this);
    }

    void OnDeliverySelected(EntityDelivery delivery)
    {
        CurrentDelivery = delivery;
        Refresh();
    }

    // One merge is several changes, and in between an order may look ready or not although it stays as it was.
    void RefreshSoon(object cause)
    {
        if (!Delay.GotCallIn(this))
            Delay.CallIn(Refresh, 0f, this);
    }
}
