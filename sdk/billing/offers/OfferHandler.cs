/*
 * Ties an entry's unlock condition to the start of its offer. Init subscribes to the condition if
 * it is still false; once it turns true, OnUnlocked unsubscribes, asks OfferManager to start the
 * offer if AutoStart is set, and then raises the static event. Deinit undoes both the watch and
 * the offer, after which Init and TryCreateOffer can run again.
 */
namespace Vantor.SDK;

/// <summary>Watches the condition of one entry, and holds its offer. It keeps an ended offer, so an entry starts once between two loads.</summary>
public class OfferHandler(OfferData offerData)
{
    bool isInitialized;

    public static event Action<OfferHandler> OnOfferUnlocked;

    public OfferData Data => offerData;
    public ILimitedOffer Offer { get; private set; }
    public bool IsUnlocked => offerData.UnlockCondition?.IsTrue ?? true;

    /// <summary>Returns null for an unknown id.</summary>
    public static ILimitedOffer CreateOffer(int id)
    {
        if (OfferDatabase.Get(id) is not { Options: { } options } entry)
            return null;
        var offer = (ILimitedOffer)Activator.CreateInstance(options.OfferType);
        offer.Init(entry);
        return offer;
    }

    public void Init()
    {
        // An entry without a condition leaves isInitialized false, so Deinit then stops after the
        // offer and does not touch the missing condition.
        if (offerData.UnlockCondition is not { } condition || isInitialized)
            return;
        isInitialized = true;
        condition.Init();
        if (!condition.IsTrue)
            condition.OnChanged += OnUnlocked;
    }

    public void Deinit()
    {
        if (Offer?.IsActivated() == true)
            Offer.OnDeactivated();
        Offer?.Deinit();
        Offer = null;
        if (!isInitialized)
            return;
        isInitialized = false;
        offerData.UnlockCondition.OnChanged -= OnUnlocked;
        offerData.UnlockCondition.DeInit();
    }

    /// <summary>
    /// A failed CreateOffer leaves Offer null, so a later call tries again.
    /// </summary>
    public bool TryCreateOffer() => offerData.IsActive && Offer == null && (Offer = CreateOffer(offerData.ID)) != null;

    void OnUnlocked(ICondition sender)
    {
        if (!sender.IsTrue)
            return;
        offerData.UnlockCondition.OnChanged -= OnUnlocked;
        if (offerData.AutoStart)
            OfferManager.Instance.ActivateOffer(offerData, false);
        OnOfferUnlocked.Execute(this);
    }
}
