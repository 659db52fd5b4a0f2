/*
 * Runs one chain of links against a deadline. OnActivated picks the chain and the end time, or
 * keeps those that Deserialize restored, and then listens for purchases and collected links.
 * Purchase only starts a link; the position moves when GoodsController reports the bundle or the
 * link raises OnCollect. The offer ends after the last link once its reward has been confirmed.
 */
namespace Vantor.Game;

/// <summary>A chain of rewards that are taken one after another: for a bundle, for a video, or for nothing.</summary>
public class QueueOffer : LimitedOffer<QueueOfferOptions>
{
    const float MessageSeconds = 2.5f;

    Moment endTime;

    /// <summary>Raised when a link of any queue offer has been taken.</summary>
    public static event Action<QueueOfferElement> OnElementPurchased;

    public QueueOfferGroup Group { get; private set; }

    /// <summary>The position of the next link. It is the chain's length when all are taken.</summary>
    public int CurrentElementId { get; private set; }

    public List<QueueOfferElement> Elements => Group?.Elements ?? [];
    public QueueOfferElement CurrentElement => Elements.Get(CurrentElementId);
    public IGoodsBundle CurrentBundle => CurrentElement?.Bundle;
    public override long EndTime => endTime;
    public int OfferTime => Options.OfferTime;

    public override bool IsAvailable() => GetGroup() is { Elements.Count: > 0 };

    public override void OnActivated()
    {
        // An end time of 0 marks a new run, which starts at the first link of a freshly chosen
        // chain. A restored run keeps its chain even if another would suit the player now.
        if (Group == null || endTime == 0)
            (Group, CurrentElementId) = (GetGroup(), 0);
        if (endTime == 0)
            endTime = Clocks.time + OfferTime;
        if (endTime < Clocks.time || CurrentElement == null)
        {
            Deactivate();
            return;
        }
        // The links are shared data objects, so each run must give them their index and this offer
        // again.
        for (var i = 0; i < Elements.Count; i++)
            Elements[i].Init(i, this);
        QueueEnd();
        // Guards against double handlers if OnActivated runs again, since one purchase would then
        // be handled twice.
        Unsubscribe();
        GoodsController.OnPurchase += OnBundlePurchased;
        QueueOfferElement.OnCollect += OnElementCollected;
        QueueOfferElement.OnPostCollect += TryDeactivate;
        base.OnActivated();
    }

    public override void OnDeactivated()
    {
        Delay.RemoveQueue(this);
        (Group, CurrentElementId, endTime) = (null, 0, 0);
        Unsubscribe();
        base.OnDeactivated();
    }

    public void Purchase(QueueOfferElement element)
    {
        if (element.Index >= Elements.Count)
            return;
        if (element.PurchaseType != PurchaseType.Video)
        {
            element.Activate();
            return;
        }
        AdsVantor.ShowRewardVideo(isWatched =>
        {
            if (isWatched)
                element.Activate();
            else
                SoaringText.Show("ads_skipped".Localize(), MessageSeconds);
        }, element.ActionId);
    }

    /// <summary>
    /// The chain is saved as its index in Options.Groups, so reordering the groups makes saved
    /// games resume in a different chain.
    /// </summary>
    public override JsonObject Serialize() => new(base.Serialize()) { ["t"] = endTime, ["cei"] = CurrentElementId, ["cgi"] = Options.Groups.IndexOf(Group) };

    public override void Deserialize(JsonObject data) =>
        (endTime, CurrentElementId, Group) = (data.Get<Moment>("t"), data.Get("cei", 0), Options.Groups.Get(data.Get("cgi", 0)));

    QueueOfferGroup GetGroup() => Options.Groups.FindLast(static group => group.IsApplicable) ?? Options.Groups.First();

    void Unsubscribe()
    {
        GoodsController.OnPurchase -= OnBundlePurchased;
        QueueOfferElement.OnCollect -= OnElementCollected;
        QueueOfferElement.OnPostCollect -= TryDeactivate;
    }

    /// <summary>
    /// A purchase of the current link's bundle counts wherever in the game it was started.
    /// </summary>
    void OnBundlePurchased(IGoodsBundle bundle)
    {
        if (bundle == CurrentBundle)
            OnElementCollected(CurrentElement);
    }

    void OnElementCollected(QueueOfferElement element)
    {
        if (element != CurrentElement)
            return;
        // Moves on before the event, so that listeners already see the new position. After the
        // last of 3 links it goes from 2 to 3 and CurrentElement is null.
        CurrentElementId++;
        OnElementPurchased.Execute(element);
    }

    /// <summary>
    /// Waits for the confirmation instead of ending in OnElementCollected, so the last reward can
    /// still be shown.
    /// </summary>
    void TryDeactivate()
    {
        if (CurrentElement == null)
            Deactivate();
    }
}
