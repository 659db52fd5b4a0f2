/*
 * Draws a view for each offer that viewList can display and keeps one of the offers in focus.
 * TryOpen loads the offers and OnOpen builds the views through InitViews; Refresh does both again
 * when offers start or end while the window is open. Page moves the focus and ScrollTo brings it
 * into view. The window listens to the offer manager from creation to destruction, so a new offer
 * can open it while it is closed.
 */
namespace Vantor.Game;

/// <summary>Pages through all running offers. It opens in place of the bank when a bargain holds what the player lacks.</summary>
public class UILimitedOffers() : OfferWindow(playerMinLevel: 3), IViewModel
{
    const int CloseDelay = 1;

    [Stored, Description("it may answer requests to open the bank")] bool interceptBank = true;
    [Stored, Id(typeof(ItemDatabase)), Description("for these items the bank always opens")] int[] bannedInterceptItemIds = [];
    [Stored, Description("the new offers that open it")] LimitedOfferFilter autoOpenFilter = new();
    [Stored] LimitedOfferList viewList;
    [Stored] ScrollView viewsScroller;
    [Stored, Description("of GUIModeItem, one for each offer")] GUIList selectionPointList;
    [Stored, Description("these come first, in this order")] List<OfferData> priorityOffers = [];

    List<ILimitedOffer> offers = [];
    /// <summary>
    /// Holds an offer's ID, not a place in the list; -1 means none. It may be set before the window
    /// opens, and InitViews then starts at that offer.
    /// </summary>
    int focusedOffer = -1;

    public BDAction PreviousButton { get; } = new();
    public BDAction NextButton { get; } = new();
    public BDBool SelectButtonActive { get; } = new();

    public int DiplayedCount => offers.FindAll(offer => viewList.CanDisplay(offer.Data)).Count;

    public override void OnOpen()
    {
        base.OnOpen();
        (PreviousButton.Value, NextButton.Value) = (ScrollToPrevious, ScrollToNext);
        InitViews();
    }

    public override void OnClose()
    {
        // A delayed Close from OnOfferDeactivated may still be waiting, and must not hit a later
        // opening.
        Delay.RemoveQueue(this);
        viewList.Clear();
        focusedOffer = -1;
    }

    public void Refresh()
    {
        viewList.Clear();
        offers = OfferManager.Instance.GetOffers<ILimitedOffer>();
        InitViews();
    }

    public void ScrollToNext() => Page(1);

    public void ScrollToPrevious() => Page(-1);

    public void ScrollTo(int offerId)
    {
        // The positions read below depend on a finished layout, and views may have just been
        // created.
        Layout.RebuildNow();
        if (offers.Find(offer => offer.ID == offerId) is not { } focused || viewList.Get(focused, false) is var view && view == null)
            return;
        // The loop adds up the offsets from the view to the content. With a content width of 1000,
        // a pivot of 0.5 and a sum of 300, the content moves to 500 - 300 = 200.
        var (content, x) = (viewsScroller.Content, 0f);
        for (var area = (RectTransform)view.Transform; area != content; area = (RectTransform)area.Parent)
            x += area.AnchoredPosition.X;
        // Motion left from a swipe would carry the content away from the chosen place.
        viewsScroller.Velocity = Vector2.Zero;
        content.AnchoredPosition = new(content.Size.X * content.Pivot.X - x, content.AnchoredPosition.Y);
        Select(0);
    }

    /// <summary>Draws a point for each offer. The argument is not used.</summary>
    public void Select(int index)
    {
        if (selectionPointList == null)
            return;
        selectionPointList.Clear();
        foreach (var offer in offers)
            selectionPointList.GetItem<GUIModeItem>().SetDisplayMode(offer.ID == focusedOffer ? 1 : 0);
    }

    protected override bool TryOpen()
    {
        offers = OfferManager.Instance.GetOffers<ILimitedOffer>();
        return DiplayedCount > 0;
    }

    protected override void WhenCreated()
    {
        base.WhenCreated();
        OfferManager.OnOfferActivated += OnOfferActivated;
        OfferManager.OnOfferDeactivated += OnOfferDeactivated;
        if (interceptBank)
            Payment.AddBankInterceptor(OnBankWindowRequested);
    }

    protected override void WhenDestroyed()
    {
        OfferManager.OnOfferActivated -= OnOfferActivated;
        OfferManager.OnOfferDeactivated -= OnOfferDeactivated;
        Payment.RemoveBankInterceptor(OnBankWindowRequested);
        base.WhenDestroyed();
    }

    void InitViews()
    {
        offers.Sort(CompareOffers);
        SelectButtonActive.Value = DiplayedCount > 1;
        var index = 0;
        foreach (var offer in offers)
            if (viewList.CanDisplay(offer.Data) && viewList.Create(offer, index) is var view && view != null)
            {
                view.Init(offer);
                index++;
            }
        // The focused offer may be the one that has just ended.
        if (offers.Count > 0 && !offers.Exists(offer => offer.ID == focusedOffer))
            focusedOffer = offers[0].ID;
        ScrollTo(focusedOffer);
    }

    /// <summary>
    /// Compares by place in priorityOffers, then by the earlier end, then by the higher priority.
    /// Two offers outside that list tie on the first test, so their end times decide.
    /// </summary>
    int CompareOffers(ILimitedOffer a, ILimitedOffer b)
    {
        // As unsigned numbers, those that are not listed come last.
        var listed = ((uint)priorityOffers.IndexOf(a.Data)).CompareTo((uint)priorityOffers.IndexOf(b.Data));
        return listed != 0 ? listed : a.EndTime != b.EndTime ? a.EndTime.CompareTo(b.EndTime) : b.Data.Priority.CompareTo(a.Data.Priority);
    }

    void Page(int step)
    {
        var views = new List<LimitedOfferView>(viewList);
        if (focusedOffer == -1 || views.Count == 0)
            return;
        // Views are used again for other offers, so the order in which they were made is not the one in which they stand.
        views.Sort(static (a, b) => a.Transform.SiblingIndex.CompareTo(b.Transform.SiblingIndex));
        // A focused offer without a view gives -1, which Max turns into 0. Adding the count below
        // keeps the remainder from going negative: from place 0 of 3, a step of -1 gives (0 - 1 +
        // 3) % 3 = 2.
        var position = Math.Max(views.FindLastIndex(view => view.Offer.ID == focusedOffer), 0);
        focusedOffer = views[(position + step + views.Count) % views.Count].Offer.ID;
        ScrollTo(focusedOffer);
    }

    void OnOfferActivated(ILimitedOffer offer)
    {
        focusedOffer = offer.ID;
        if (IsOpened)
        {
            // The window may be waiting to close because its last offer ended; the new offer calls
            // that off.
            Delay.RemoveQueue(this);
            Refresh();
        }
        else if (autoOpenFilter.IsMatch(offer))
            OpenInQueue();
    }

    void OnOfferDeactivated(ILimitedOffer offer)
    {
        if (!IsOpened)
            return;
        viewList.Remove(offer);
        offers.Remove(offer);
        if (DiplayedCount > 0)
            Refresh();
        else
            // The default conditions would wait for this very window to close.
            Delay.CallInQueueLate(Close, this, CloseDelay, conditions: []);
    }

    /// <summary>
    /// Returns false for a banned item and when no special offer has the item in its main bundle;
    /// otherwise the result is that of Open. The focus is set first, because opening scrolls to it.
    /// </summary>
    bool OnBankWindowRequested(int itemId, double missing, SceneObject source)
    {
        if (Array.IndexOf(bannedInterceptItemIds, itemId) >= 0 || OfferManager.Instance.GetOffer<SpecialOffer>(
            offer => offer.MainBundle is GoodsData goods && goods.GetItems().Exists(item => item.id == itemId)) is not { } bargain)
            return false;
        focusedOffer = bargain.ID;
        return Open();
    }
}
