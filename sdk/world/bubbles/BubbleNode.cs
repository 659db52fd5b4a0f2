namespace Vantor.SDK;

/// <summary>
/// The anchor of an object's bubbles; see <see cref="Bubbles.GetBubbleNode(Transform)"/>. It holds groups by key and shows one of them: the
/// one with the highest priority, the newest among equals.
/// </summary>
public class BubbleNode : SceneComponent, IEnumerable<BubbleGroup>
{
    static readonly object nullKey = new();
    static readonly List<BubbleNode> existingNode = [];
    static bool isGlobalHidden;

    [Stored, Description("templates for some types of bubble, in place of the common ones")]
    Bubbles.BubbleDict templates;

    readonly OrderedDictionary<object, BubbleGroup> groups = [];
    BubbleGroup groupActive;

    /// <summary>Raised the next time the node is hidden; then its handlers are dropped.</summary>
    public event Action OnHidden;

    public static IReadOnlyList<BubbleNode> Existing => existingNode;

    /// <summary>Whether it stays when all others are hidden.</summary>
    public bool IsNeeded { get; set; }

    /// <summary>The number of groups.</summary>
    public int Count => groups.Count;

    /// <inheritdoc cref="Count"/>
    public int childCount => Count;

    /// <inheritdoc cref="GroupAdd"/>
    public BubbleGroup this[object key, int priority = 0, bool recreate = true] => GroupAdd(key, priority, recreate);

    /// <summary>The group at a position in the order of addition, or null.</summary>
    public BubbleGroup this[int index] => index >= 0 && index < groups.Count ? groups.GetAt(index).Value : null;

    /// <summary>Hides or shows all nodes, also those that are created later.</summary>
    public static void SetGlobalHidden(bool hidden)
    {
        isGlobalHidden = hidden;
        existingNode.RemoveAll(static node => node == null);
        var nodes = existingNode.ToArray();
        for (var i = nodes.Length - 1; i >= 0; i--)
            if (nodes[i] != null)
                nodes[i].UpdateHidden();
    }

    public static void ResetStatics()
    {
        existingNode.Clear();
        isGlobalHidden = false;
    }

    /// <summary>Returns the group of a key, and creates it when there is none.</summary>
    /// <param name="recreate">Replaces an existing group with an empty one, without animation.</param>
    public BubbleGroup GroupAdd(object key = null, int priority = 0, bool recreate = true)
    {
        key ??= nullKey;
        if (groups.TryGetValue(key, out var old))
        {
            if (old != null && !recreate)
                return old;
            groups.Remove(key);
            old.OnRemove -= GroupRemoved;
            old.RemoveGroupForced();
            // A handler of the old group may have added the key again.
            if (groups.ContainsKey(key))
                return GroupAdd(key, priority, recreate);
        }
        var holder = new SceneObject(key.ToString());
        holder.SetActive(false);
        holder.Transform.SetParent(Transform, false);
        var group = holder.Add<BubbleGroup>();
        (group.Owner, group.Key, group.Priorty) = (this, key, priority);
        groups.Add(key, group);
        group.OnRemove += GroupRemoved;
        UpdateVisibility();
        return group;
    }

    public BubbleGroup GroupFind(object key = null) => groups.TryGetValue(key ?? nullKey, out var group) && group != null ? group : null;

    public BubbleGroup GroupGetActive() => groupActive;

    /// <summary>Removes the group that is shown.</summary>
    public Coroutine GroupRemove() => GroupRemove(groupActive);

    public Coroutine GroupRemove(object key, float delay = 0, float animationDelay = 0.1f) => GroupRemove(GroupFind(key), delay, animationDelay);

    public Coroutine GroupRemove(BubbleGroup group, float delay = 0, float animationDelay = 0.1f) =>
        group != null ? group.RemoveGroup(delay, animationDelay) : null;

    /// <summary>Returns the removal routine of the first group that has one.</summary>
    public Coroutine GroupRemoveAll(float delay = 0, float animationDelay = 0.1f)
    {
        Coroutine first = null;
        BubbleGroup[] all = [.. groups.Values];
        for (var i = all.Length - 1; i >= 0; i--)
            first = GroupRemove(all[i], delay, animationDelay) ?? first;
        return first;
    }

    /// <summary>Switches on the group that should be shown, and the former one off.</summary>
    public void UpdateVisibility()
    {
        BubbleGroup shown = null, best = null;
        foreach (var group in groups.Values)
        {
            if (group == null)
                continue;
            if (group.SceneObject.ActiveSelf)
                shown = group;
            if (best == null || group.Priorty >= best.Priorty)
                best = group;
        }
        groupActive = best;
        if (shown == best)
            return;
        if (shown != null)
            shown.SceneObject.SetActive(false);
        // The handlers of the hidden group may have changed the choice.
        if (groupActive != null)
            groupActive.SceneObject.SetActive(true);
    }

    public void SetHidden(bool hidden)
    {
        if (hidden && OnHidden is { } handlers)
        {
            OnHidden = null;
            handlers();
        }
        if (this != null)
            SceneObject.SetActive(!hidden);
    }

    /// <summary>Hides or shows the node like all others.</summary>
    public void UpdateHidden() => SetHidden(isGlobalHidden && !IsNeeded);

    public void HideStuff(bool visible) => SetHidden(!visible);

    public void HideStuff() => UpdateHidden();

    /// <summary>Walks over a copy, so that the caller may remove groups.</summary>
    public IEnumerator<BubbleGroup> GetEnumerator() => new List<BubbleGroup>(groups.Values).GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    internal Bubble GetPrefab(BubbleType type) => templates?.Get(type) is var own && own != null ? own : Bubbles.GetPrefab(type);

    protected override void WhenCreated()
    {
        existingNode.Add(this);
        UpdateHidden();
    }

    protected override void WhenDestroyed()
    {
        existingNode.Remove(this);
        BubbleGroup[] all = [.. groups.Values];
        groups.Clear();
        groupActive = null;
        foreach (var group in all)
        {
            group.OnRemove -= GroupRemoved;
            group.Release();
            Destroy(group);
        }
    }

    void GroupRemoved(BubbleGroup group)
    {
        groups.Remove(group.Key);
        UpdateVisibility();
    }
}
