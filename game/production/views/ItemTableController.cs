/*
 * Assigns products to a fixed set of places and lets filled ones move now and then. Init hands the
 * places their owner and settings; queue events then lead to UpdateIcons, which matches places
 * with products, and to UpdateTable, which also restarts the DrawAttention routine. Running jobs
 * share the places with waiting products when UseGrowthAnimation is on. The fields animated,
 * restScale and restPosition remember the place in motion, so that PutBack can restore it when the
 * routine is stopped.
 */
namespace Vantor.Game;

/// <summary>A shelf on a building: its places show the products that wait, and can show how the running job grows.</summary>
public class ItemTableController : JobQueueView
{
    public enum AnimationType
    {
        None = 0,
        Shaking = 1,
        Jumping = 2,
        Pulsing = 3,
    }

    /// <summary>
    /// Both lists are sampled with the same progress from 0 to 1, so their lengths may differ; both
    /// begin and end at rest.
    /// </summary>
    static readonly Vector3[] JumpOffsets = [default, default, new(0, 0.1f, 0), new(0, 0.12f, 0), new(0, 0.09f, 0), default, default];

    static readonly Vector3[] JumpScales =
    [
        Vector3.One, new(1.05f, 0.95f, 1), new(0.95f, 1.05f, 1), new(0.99f, 1.01f, 1), Vector3.One,
        new(0.99f, 1.01f, 1), new(0.95f, 1.05f, 1), new(0.93f, 1.1f, 1), new(1.08f, 0.92f, 1), Vector3.One,
    ];

    [Description("each unit of a product takes a place of its own")]
    public bool SplitDrop;

    [Description("running jobs are shown with the GrowthFrames")]
    public bool UseGrowthAnimation;

    [Description("the pictures from the start of a job to its end")]
    public Sprite[] GrowthFrames = [];

    [Description("shown in place of every product's icon")]
    public Sprite CustomProductionSprite;

    [Description("how waiting products draw attention now and then")]
    public AnimationType Animation;

    [Stored] TableItem[] icons = [];

    [Stored, Description("the places take taps themselves")]
    bool isClickable;

    [Stored, Description("the places keep their own scale, whatever the size of the picture")]
    bool disableAutoScale;

    Coroutine AnimRoutine;
    Transform animated;
    Vector3 restScale, restPosition;

    public ComponentJobQueueData Data => Queue;

    public bool IsClickable
    {
        get => isClickable;
        set
        {
            isClickable = value;
            foreach (var icon in icons)
                icon.IsClickable = value;
        }
    }

    public bool DisableAutoScale
    {
        get => disableAutoScale;
        set
        {
            disableAutoScale = value;
            foreach (var icon in icons)
                icon.AutoScale = !value;
        }
    }

    public override void Init(EntityBase entity, EntityData entityData)
    {
        // Without places or a queue there is nothing to show, so the component removes itself
        // before it subscribes to anything.
        if (icons.Length == 0 || entity.GetData<ComponentJobQueueData>() == null)
        {
            EngineLog.Error(icons.Length == 0 ? $"{this} has no slots" : "Item Table Error! Entity does not have ComponentJobQueueData", this);
            foreach (var icon in icons)
                icon.Reset();
            Destroy(this);
            return;
        }
        // Owner and settings must be in place before base.Init, which calls ShowState and so fills
        // the places. Assigning the properties from their own fields is what passes the stored
        // values on.
        foreach (var icon in icons)
            icon.Owner = this;
        (DisableAutoScale, IsClickable) = (disableAutoScale, isClickable);
        base.Init(entity, entityData);
    }

    public void UpdateTable()
    {
        // Stopped first, so that the moving place is back at rest before its picture changes.
        StopAnimation();
        UpdateIcons(Queue.GetDrop());
        if (Animation != AnimationType.None && Queue.GotDrop() && IsActiveAndEnabled)
            AnimRoutine = StartCoroutine(DrawAttention());
    }

    protected override void ShowState()
    {
        // With growth shown, the job gets its place first; UpdateTable then leaves it there, as
        // IsInQueue still finds it.
        if (Queue.GetCurrentJob() is { } job)
            OnJobBegin(Queue, job, true);
        UpdateTable();
    }

    protected override void WhenDisabled() => StopAnimation();

    protected override void OnDropUpdate(ComponentJobQueueData queue) => UpdateTable();

    protected override void OnJobBegin(ComponentJobQueueData queue, EntityJob job, bool inQueue)
    {
        if (!UseGrowthAnimation)
            return;
        UpdateIcons([job]);
        OnJobUpdate(queue, job);
    }

    protected override void OnJobUpdate(ComponentJobQueueData queue, EntityJob job)
    {
        if (!UseGrowthAnimation || GrowthFrames.Length == 0)
            return;
        // GrowthIndex counts back from the last picture: with 4 pictures and Length 8, Timer 8
        // gives 3 - 7 * 4 / 8 = 0, Timer 5 gives 1 and Timer 1 gives 3. It treats a Length below 1
        // as 1 and clamps the result to the list.
        foreach (var icon in icons)
            if (icon.Drop == job)
                icon.Set(GrowthFrames[GrowthIndex(job, GrowthFrames.Length)], false);
    }

    protected override void OnJobFinish(ComponentJobQueueData queue, EntityJob job)
    {
        foreach (var icon in icons)
            if (icon.Drop == job)
                icon.Reset();
    }

    /// <summary>Which of so many pictures shows how far a job has come.</summary>
    internal static int GrowthIndex(EntityJob job, int count) =>
        Math.Clamp(count - 1 - (int)((job.Timer - 1L) * count / Math.Max(job.Length, 1)), 0, count - 1);

    /// <summary>Products keep the places that they have, and new ones take the free places in order.</summary>
    void UpdateIcons(EntityProduction[] products)
    {
        // Counts the units that still lack a place. With SplitDrop, a product of 3 on two free
        // places goes from 3 to 2 to 1 and fills both; without it, the first place takes all 3 and
        // the other stays free.
        var unitsLeft = new Dictionary<EntityProduction, double>();
        foreach (var product in products)
            unitsLeft[product] = product.Count;
        foreach (var icon in icons)
        {
            var shown = icon.Drop;
            // A shown product that is in the queue but not in the list, such as the running job
            // during UpdateTable, keeps its place. TryAdd leaves alone an entry that an earlier
            // place has already drawn on.
            if (shown != null && IsInQueue(shown))
                unitsLeft.TryAdd(shown, shown.Count);
            if (shown == null || !TakeUnit(shown))
                icon.Reset();
        }
        // TakeUnit is the test of the search and also takes the unit, so it must not run for a
        // filled place; testing Drop first sees to that.
        foreach (var icon in icons)
            if (icon.Drop == null && Array.Find(products, TakeUnit) is { } product)
            {
                icon.Drop = product;
                icon.Set(product is EntityDrop && CustomProductionSprite != null ? CustomProductionSprite
                    : product.AsItem != null ? product.AsItem.Icon : null, false);
            }

        bool TakeUnit(EntityProduction product)
        {
            if (unitsLeft.GetValueOrDefault(product) <= 0)
                return false;
            unitsLeft[product] -= SplitDrop ? 1 : product.Count;
            return true;
        }
    }

    bool IsInQueue(EntityProduction product) =>
        product == Queue.GetCurrentJob() || (product is EntityDrop drop && Queue.GotDrop() && Queue.drop.Contains(drop));

    IEnumerator DrawAttention()
    {
        var shakes = new Vector3[5];
        for (var i = 0; i < shakes.Length; i++)
            shakes[i] = new(Dice.Range(-0.01f, 0.01f), Dice.Range(-0.01f, 0.01f), 0);
        for (var index = 0; ;)
        {
            yield return Yield.Seconds(Dice.Range(1.5f, 3));
            index = NextFilled(index);
            if (index < 0)
                yield break;
            animated = icons[index].Transform;
            (restScale, restPosition) = (animated.LocalScale, animated.LocalPosition);
            for (var progress = 0f; progress < 1; progress += FrameTime.Delta * (Animation == AnimationType.Jumping ? 1.1f : 1))
            {
                // Rises from 0 to 1 and falls back, so the random shakes, which are not zero at
                // their ends, still start and finish at rest.
                var swell = MathF.Sin(progress * MathF.PI);
                if (Animation == AnimationType.Shaking)
                    animated.LocalPosition = restPosition + shakes.Lerp(progress) * swell;
                else if (Animation == AnimationType.Jumping)
                    (animated.LocalPosition, animated.LocalScale) = (restPosition + JumpOffsets.Lerp(progress), restScale * JumpScales.Lerp(progress));
                else
                    animated.LocalScale = restScale * (1 + 0.1f * swell);
                yield return null;
            }
            PutBack();
        }
    }

    int NextFilled(int index)
    {
        // Starts after the given place and ends with it: of 4 places, index 2 looks at 3, 0, 1, 2.
        // A lone filled place is therefore found again, and -1 means that all are empty.
        for (var step = 1; step <= icons.Length; step++)
            if (icons[(index + step) % icons.Length].Drop != null)
                return (index + step) % icons.Length;
        return -1;
    }

    void StopAnimation()
    {
        this.StopCoroutine(ref AnimRoutine);
        // A routine stopped halfway would leave the place displaced, and the next one would take
        // that for its rest position.
        PutBack();
    }

    void PutBack()
    {
        if (animated != null)
            (animated.LocalScale, animated.LocalPosition) = (restScale, restPosition);
        animated = null;
    }
}
