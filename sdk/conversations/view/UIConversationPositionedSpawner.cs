namespace Vantor.SDK;

/// <summary>Lets speakers glide in from a point off screen, change places between phrases, and glide out again.</summary>
public class UIConversationPositionedSpawner : SceneComponent, IConversationSpawnerView
{
    [Stored] UIConversationHolder nameHolder;

    [Stored, Description("seconds of every move")]
    float duration;

    [Stored] EaseType ease = EaseType.easeOutQuad;

    [Stored, Description("where the speakers' views are created")]
    Transform parent;

    [Stored] Prefab[] prefabs = [];
    [Stored] Container[] containers = [];

    /// <summary>The views on screen, including those that are leaving.</summary>
    readonly Dictionary<ConversationSpeaker, IConversationSpeakerView> speakers = [];

    readonly Dictionary<string, Queue<IConversationSpeakerView>> speakerPool = [];

    /// <summary>The point of each view that is not leaving.</summary>
    readonly Dictionary<IConversationSpeakerView, Transform> places = [];

    /// <summary>How many slots each position has handed out for the present phrase.</summary>
    readonly Dictionary<string, int> orders = [];

    public void Init(ConversationSpeaker[] shown)
    {
        orders.Clear();
        shown.StableSort(SortSpeakers);
        var leaving = new List<ConversationSpeaker>(speakers.Keys);
        foreach (var speaker in shown)
        {
            if (nameHolder != null && speaker.IsActive)
                nameHolder.Init(speaker);
            var slot = orders.GetValueOrDefault(speaker.Position);
            orders[speaker.Position] = slot + 1;
            leaving.Remove(speaker);
            Spawn(speaker, slot);
        }
        leaving.ForEach(Despawn);
    }

    public virtual void Deinit() => new List<ConversationSpeaker>(speakers.Keys).ForEach(Release);

    /// <summary>The points move with the screen's edges, and a talk may also begin before the window has its size.</summary>
    protected override void WhenResized()
    {
        foreach (var (view, point) in places)
            if (IsAlive(view) && point != null)
            {
                Motion.KillAll(view.SceneObject.Transform);
                view.SceneObject.Transform.LocalPosition = point.LocalPosition;
            }
    }

    /// <summary>Those who speak come first.</summary>
    static int SortSpeakers(ConversationSpeaker x, ConversationSpeaker y) => y.IsActive.CompareTo(x.IsActive);

    // The points are read for each move, because they follow the edges of the screen when it changes size.
    Container ContainerAt(string position) => Array.FindLast(containers, container => container.position == position);

    void Spawn(ConversationSpeaker speaker, int slot)
    {
        var container = ContainerAt(speaker.Position);
        var template = Array.Find(prefabs, prefab => Array.IndexOf(prefab.positions, speaker.Position) >= 0);
        if (container == null || template == null)
        {
            EngineLog.Error($"There is no place for a speaker at '{speaker.Position}'.", this);
            return;
        }
        if (!speakers.TryGetValue(speaker, out var view))
        {
            if (!speakerPool.GetOrNew(speaker.Position).TryDequeue(out view))
                view = template.view.SceneObject.Clone(parent).Get<IConversationSpeakerView>();
            speakers[speaker] = view;
            view.SceneObject.Transform.LocalPosition = container.spawn.LocalPosition;
        }
        view.SceneObject.SetActive(true);
        view.Init(speaker, container.reverted);
        var point = places[view] = container.points.Length > 0 ? container.points[Math.Min(slot, container.points.Length - 1)] : null;
        Move(view, point != null ? point.LocalPosition : Vector3.Zero);
    }

    void Despawn(ConversationSpeaker speaker)
    {
        places.Remove(speakers[speaker]);
        Move(speakers[speaker], ContainerAt(speaker.Position).despawn.LocalPosition, () => Release(speaker));
    }

    void Move(IConversationSpeakerView view, Vector3 target, Action onArrival = null)
    {
        var transform = view.SceneObject.Transform;
        Motion.KillAll(transform);
        if (duration > 0)
        {
            Motion.LocalMove(transform, target, duration, Easing.Curve(ease)).OnComplete(onArrival);
            return;
        }
        transform.LocalPosition = target;
        onArrival?.Invoke();
    }

    void Release(ConversationSpeaker speaker)
    {
        if (!speakers.Remove(speaker, out var view))
            return;
        places.Remove(view);
        if (!IsAlive(view))
            return;
        Motion.KillAll(view.SceneObject.Transform);
        speakerPool.GetOrNew(speaker.Position).Enqueue(view);
        view.Deinit();
        view.SceneObject.SetActive(false);
    }

    /// <summary>A template of a speaker's view and the positions that use it.</summary>
    public class Prefab
    {
        public UIConversationSpeaker view;
        [ConversationSpeakerPosition] public string[] positions = [];
    }

    /// <summary>The points of one position. They lie beside the views, below the same parent.</summary>
    public class Container
    {
        [ConversationSpeakerPosition] public string position = "";

        [Description("mirrors the speakers")]
        public bool reverted;

        public Transform spawn, despawn;

        [Description("the slots; those who speak take the first")]
        public Transform[] points = [];
    }
}
