namespace Vantor.Game;

/// <summary>The one bubble of a yard. It goes from animal to animal and shows what each wants: its feed, or the basket.</summary>
public class AnimalBubble : Bubble
{
    const float delayDuration = 3, pauseMin = 8, pauseMax = 12;

    /// <summary>Nothing is shown before the clock has reached this second.</summary>
    const int minSkipGlobal = 10;

    /// <summary>Raised whenever the bubble appears over an animal.</summary>
    public static event Action<EntityYard> OnYardNotification;

    [Stored] SpritePainter image;

    [Stored, Description("the visible part, which is moved to the animal")]
    Transform MyTransform;

    [Stored, Description("has the clips Show and Hide")]
    ClipPlayer MyAnimation;

    [Description("whether it shows the basket over animals whose product waits; not needed where these have a sign of their own")]
    public bool ShowsReady = true;

    EntityYard currentYard;
    ComponentJobQueueData currentAnimal;

    public bool BubbleVisible => MyTransform.SceneObject.ActiveSelf;

    static object pause => Yield.Seconds(Dice.Range(pauseMin, pauseMax));

    public void Init(EntityYard yard)
    {
        currentYard = yard;
        WhenEnabled();
    }

    /// <summary>Shows the bubble over the present animal. Returns the routine that keeps it there.</summary>
    public Coroutine ShowBubble(Sprite icon)
    {
        var anchor = currentAnimal.Entity.BubbleNode.Transform;
        MyTransform.SceneObject.SetActive(true);
        image.Sprite = icon;
        OnYardNotification?.Invoke(currentYard);
        MyAnimation.Play("Show");
        return StartCoroutine(Follow(anchor));
    }

    public void HideBubble()
    {
        if (BubbleVisible)
            MyAnimation.Play("Hide");
        ForgetAnimal();
    }

    protected override void WhenEnabled()
    {
        StopAllCoroutines();
        MyTransform.SceneObject.SetActive(false);
        if (currentYard != null)
            this.StartCoroutineSafe(Cycle());
    }

    protected override void WhenDisabled()
    {
        ForgetAnimal();
        StopAllCoroutines();
    }

    protected override void WhenDestroyed() => currentYard = null;

    IEnumerator Cycle()
    {
        ForgetAnimal();
        yield return Yield.Seconds(Dice.Range(2f, 5f));
        while (currentYard != null)
        {
            var hasShown = false;
            foreach (var animal in currentYard.Units.ToArray())
            {
                while (Clocks.time < minSkipGlobal)
                    yield return pause;
                if (animal.IsDestroyed || animal.BubbleNode == null || GetWish(animal.jobs) is var icon && icon == null)
                    continue;
                hasShown = true;
                yield return Advertise(animal.jobs, icon);
                yield return pause;
            }
            if (!hasShown)
                yield return pause;
        }
    }

    /// <summary>Returns null for an animal that wants nothing.</summary>
    Sprite GetWish(ComponentJobQueueData queue)
    {
        if (queue.RecipeList is not [var recipe, ..] || Player.Current.level < recipe.Level)
            return null;
        if (queue.GotDrop())
            return ShowsReady ? queue.Settings.CollectorImage : null;
        return queue.GotJob() ? null : (recipe.Components is [var feed, ..] ? feed : recipe.Item).Icon;
    }

    IEnumerator Advertise(ComponentJobQueueData queue, Sprite icon)
    {
        currentAnimal = queue;
        queue.OnDropsClaimed += OnDropsClaimed;
        queue.OnProduceBegin += OnJobBegin;
        var following = ShowBubble(icon);
        yield return Yield.Seconds(delayDuration);
        while (!ReferenceEquals(currentAnimal, null) && PlayerHand.IsReachingFor(MyTransform))
            yield return null;
        StopCoroutine(following);
        if (!ReferenceEquals(currentAnimal, null))
            HideBubble();
        while (MyAnimation.IsPlaying)
            yield return null;
        MyTransform.SceneObject.SetActive(false);
    }

    IEnumerator Follow(Transform anchor)
    {
        while (anchor != null)
        {
            MyTransform.Position = anchor.Position;
            yield return null;
        }
    }

    void ForgetAnimal()
    {
        if (ReferenceEquals(currentAnimal, null))
            return;
        currentAnimal.OnDropsClaimed -= OnDropsClaimed;
        currentAnimal.OnProduceBegin -= OnJobBegin;
        currentAnimal = null;
    }

    void OnDropsClaimed(ComponentJobQueueData queue) => HideBubble();

    void OnJobBegin(ComponentJobQueueData queue, EntityJob job, bool inQueue) => HideBubble();
}
