/*
 * Keeps a list's entries in step with a bound collection. Render picks the collection to follow,
 * and TrackChanges renders again when its contents change. If the prefab has a hide animation,
 * entries are matched to elements and reused, and leaving ones stay until their coroutine ends;
 * otherwise the list is rebuilt each time. Disabling stops following and removes entries that are
 * still leaving.
 */
using System.Collections.Specialized;

namespace Vantor.SDK;

/// <summary>
/// Fills a list with an entry for each element and follows additions, removals and moves: `BindGUIList: { owner: ShopWindow, key: Goods }`.
/// The entry's view model gets the element. Entries with an <see cref="IGUIItemAnimation"/> play it before they leave.
/// </summary>
public class BindGUIList : BindLabel<object, GUIList, IBDList>
{
    /// <summary>
    /// Entries playing their hide animation. They are still in the target but no longer stand for
    /// an element.
    /// </summary>
    readonly HashSet<GUIItem> animatedElements = [];
    INotifyCollectionChanged _trackedCollection;
    bool gotAnimations;

    INotifyCollectionChanged trackedCollection
    {
        get => _trackedCollection;
        // Unsubscribing first keeps a single handler even when the same collection is set again.
        set
        {
            if (_trackedCollection != null)
                _trackedCollection.CollectionChanged -= TrackChanges;
            _trackedCollection = value;
            if (_trackedCollection != null)
                _trackedCollection.CollectionChanged += TrackChanges;
        }
    }

    /// <summary>
    /// A missing value, or one that is not a list, counts as empty.
    /// </summary>
    IList Elements => BindedObject?.Value as IList ?? Array.Empty<object>();

    protected override void WhenCreated()
    {
        base.WhenCreated();
        var template = target == null ? null : target.GetPrefab();
        gotAnimations = template != null && template.Get<IGUIItemAnimation>() != null;
    }

    protected override void WhenDisabled()
    {
        base.WhenDisabled();
        // With nothing tracked, the next render cannot mistake the collection for one already
        // shown.
        trackedCollection = null;
        StopAllCoroutines();
        // Their coroutines are stopped and can no longer remove them.
        foreach (var entry in animatedElements)
            target.RemoveItem(entry);
        animatedElements.Clear();
    }

    /// <summary>
    /// TrackChanges passes false, so a change inside the same collection gets past the check below.
    /// </summary>
    protected override void Render(bool isModified)
    {
        var collection = BindedObject?.Value as INotifyCollectionChanged;
        // The collection raises its own events for changes to its contents.
        if (isModified && trackedCollection == collection)
            return;
        trackedCollection = collection;
        if (gotAnimations)
            UpdateListWithAnimations();
        else
            UpdateListInstant();
    }

    void TrackChanges(object sender, NotifyCollectionChangedEventArgs change)
    {
        if (target == null)
            return;
        if (gotAnimations && change.Action == NotifyCollectionChangedAction.Reset)
            target.Clear();
        // Not guarded: an error reaches the code that changed the collection.
        Render(false);
    }

    void UpdateListInstant()
    {
        target.Clear();
        var elements = Elements;
        for (var i = 0; i < elements.Count; i++)
            Show(target.GetItem(i, true), elements[i]);
    }

    /// <summary>
    /// With A, B, C shown and A, C, D wanted, A and C keep their entries at places 0 and 1, B
    /// starts hiding at A's place 0, and D gets a new entry at 2. The order becomes A, B, C, D.
    /// </summary>
    void UpdateListWithAnimations()
    {
        var elements = Elements;
        var missing = new List<int>();
        for (var i = 0; i < elements.Count; i++)
            missing.Add(i);

        // Entries that are being removed stay after their previous neighbour.
        var places = new List<(int Place, int Order, GUIItem Entry)>();
        // Leaving entries ahead of the first match get -1 and so stay in front.
        var place = -1;
        for (var i = 0; i < target.Count; i++)
        {
            var entry = target.GetItem(i, true);
            // A leaving entry is never matched, so an element that returns gets a new one. Each
            // match uses up its index, so equal elements get separate entries.
            var index = animatedElements.Contains(entry) ? -1 : missing.FindIndex(wanted => Equals(elements[wanted], ViewModelOf(entry)?.DataContext));
            if (index >= 0)
            {
                place = missing[index];
                missing.RemoveAt(index);
            }
            else if (!animatedElements.Contains(entry) && !Hide(entry))
            {
                // The entry is gone and the next one has moved to this index.
                i--;
                continue;
            }
            places.Add((place, places.Count, entry));
        }
        foreach (var index in missing)
        {
            var entry = target.GetItem(target.Count, true);
            Show(entry, elements[index]);
            places.Add((index, places.Count, entry));
        }
        // Tuples compare by Place, then Order. Order is unique, so the entries themselves never
        // decide and ties keep their sequence.
        places.Sort();
        for (var i = 0; i < places.Count; i++)
            places[i].Entry.Transform.SiblingIndex = i;
    }

    /// <summary>Returns false if there was no animation and the entry was removed at once.</summary>
    bool Hide(GUIItem entry)
    {
        if (entry.SceneObject.Get<IGUIItemAnimation>()?.GetHideAnimation() is not { } hideAnimation)
        {
            target.RemoveItem(entry);
            return false;
        }
        animatedElements.Add(entry);
        StartCoroutine(WaitAndDisable(hideAnimation, entry));
        return true;
    }

    IEnumerator WaitAndDisable(IEnumerator hideAnimation, GUIItem item)
    {
        while (hideAnimation.MoveNext())
            yield return hideAnimation.Current;
        animatedElements.Remove(item);
        target.RemoveItem(item);
    }

    static void Show(GUIItem entry, object element)
    {
        // An entry without a bindable view model is left as it is.
        if (ViewModelOf(entry) is { } viewModel)
            viewModel.DataContext = element;
    }

    static IBindableViewModel ViewModelOf(GUIItem entry) => entry.SceneObject.Get<IBindableViewModel>();
}
