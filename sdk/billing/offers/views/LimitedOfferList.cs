/*
 * Hands out views by template and keeps them for reuse. Create asks the rules for a prefab, then
 * takes a hidden view made from it or clones a new one; Remove and Clear deinitialise views and
 * hide them for a later Create. The caller must call Init on the view it receives, since Get and
 * Remove find a view by the offer it holds.
 */
namespace Vantor.SDK;

/// <summary>A pool of views, whose rules choose the template for each offer.</summary>
public class LimitedOfferList : SceneComponent, IEnumerable<LimitedOfferView>
{
    [Stored, Description("left out, the views are made below the list itself")] Transform parent;
    [Stored, Description("the first whose filter accepts an offer gives its template")] ViewRule[] rules = [];
    [Stored, Description("offers that this list never shows")] List<OfferData> blockedToDisplay = [];

    /// <summary>
    /// Each view is kept with the prefab it was cloned from, because it can be reused only for an
    /// offer that resolves to the same one.
    /// </summary>
    readonly List<(LimitedOfferView View, LimitedOfferView Prefab)> views = [];
    /// <summary>
    /// The number of children that stood in the container when this list was created; places given
    /// to Create count from after them.
    /// </summary>
    int defaultChildCount;

    Transform Container => parent != null ? parent : Transform;

    public bool CanDisplay(OfferData data) => !blockedToDisplay.Contains(data);

    /// <summary>
    /// Without autoCreate a missing view gives null; with it, the result is still null when no rule
    /// accepts the offer.
    /// </summary>
    public LimitedOfferView Get(ILimitedOffer offer, bool autoCreate) =>
        views.FindLastIndex(made => made.View.Offer == offer) is >= 0 and var index ? views[index].View : autoCreate ? Create(offer, -1) : null;

    /// <summary>Shows a view that the caller then initialises. Returns null when no rule accepts the offer.</summary>
    /// <param name="index">Its place among the views; a negative one leaves it where it is.</param>
    public LimitedOfferView Create(ILimitedOffer offer, int index)
    {
        var prefab = ResolvePrefab(offer);
        if (prefab == null)
            return null;
        // When nothing matches, FindLast returns a default tuple whose View is null, and so a
        // clone is made.
        var view = views.FindLast(made => made.Prefab == prefab && !made.View.SceneObject.ActiveSelf).View;
        if (view == null)
        {
            view = prefab.SceneObject.Clone(Container).Get<LimitedOfferView>();
            (view.Transform.LocalScale, view.Transform.LocalPosition) = (Vector3.One, Vector3.Zero);
            views.Add((view, prefab));
        }
        view.SceneObject.SetActive(true);
        // With two children there from the start, index 0 becomes sibling 2.
        if (index >= 0)
            view.Transform.SiblingIndex = index + defaultChildCount;
        return view;
    }

    public LimitedOfferView ResolvePrefab(ILimitedOffer offer) => Array.Find(rules, rule => rule.filter.IsMatch(offer))?.Prefab;

    public void Remove(ILimitedOffer offer)
    {
        if (Get(offer, false) is var view && view != null)
            Hide(view);
    }

    public void Clear()
    {
        for (var i = views.Count - 1; i >= 0; i--)
            Hide(views[i].View);
    }

    /// <summary>The views in use, in the order in which they were made.</summary>
    public IEnumerator<LimitedOfferView> GetEnumerator() =>
        views.ConvertAll(static made => made.View).FindAll(static view => view.SceneObject.ActiveSelf || view.IsInitialized).GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    protected override void WhenCreated()
    {
        defaultChildCount = Container.ChildCount;
        // Views that already stand in the container are hidden and stay outside the pool; other
        // children remain as they are.
        for (var i = defaultChildCount - 1; i >= 0; i--)
            if (Container.Child(i).SceneObject.Get<LimitedOfferView>() != null)
                Container.Child(i).SceneObject.SetActive(false);
    }

    static void Hide(LimitedOfferView view)
    {
        view.Deinit();
        view.SceneObject.SetActive(false);
    }

    public class ViewRule
    {
        [Stored] LimitedOfferView prefab;

        public LimitedOfferFilter filter = new();

        public LimitedOfferView Prefab => prefab;
    }
}
