namespace Vantor.Game;

/// <summary>Plays tweens forward and back on a fixed beat while the player owns an item.</summary>
public class ItemTweenerController : SceneComponent
{
    [Stored, Id(typeof(ItemDatabase)), Description("the tweens run while the player owns this item")] int itemID = -1;
    [Stored] TweenBase[] _tweeners = [];

    [Stored, Description("the duration of the tweens")]
    float timeAnimation = 0.1f;

    [Stored, Description("seconds before the first pulse")]
    float timeOffset;

    [Stored, Description("seconds from playing forward to playing back")]
    float timeOffsetBack = 2;

    [Stored] bool loop = true;

    [Stored, Description("seconds from one pulse to the next")]
    float Period = 6;

    double startTime;
    bool isRun;
    Coroutine routine;

    static double Now => Clocks.DateTimeNow.Ticks / (double)TimeSpan.TicksPerSecond;

    bool OwnsItem => Player.Current != null && PlayerItems.Current != null && PlayerItems.Current.ItemCount(ItemDatabase.Get(itemID)) > 0;

    protected virtual void OnItemUpdate(int id, double count)
    {
        if (id != itemID || (isRun && OwnsItem))
            return;
        isRun = OwnsItem;
        if (isRun)
            Init();
    }

    protected virtual void Init()
    {
        foreach (var tween in _tweeners)
        {
            tween.Duration = 0;
            tween.PlayReverse();
        }
        if (OwnsItem)
            this.StartCoroutine(Run(), ref routine);
    }

    protected virtual IEnumerator Run()
    {
        yield return null;
        yield return Yield.Seconds(timeOffset);
        while (isRun)
        {
            foreach (var tween in _tweeners)
            {
                tween.Duration = timeAnimation;
                tween.PlayForward();
            }
            yield return Yield.Seconds(timeOffsetBack);
            foreach (var tween in _tweeners)
                tween.PlayReverse();
            if (!loop)
                yield break;
            yield return Yield.Seconds((float)(Period - (Now - startTime - timeOffset - timeOffsetBack) % Period));
        }
    }

    protected override void WhenEnabled()
    {
        (startTime, isRun) = (Now, false);
        PlayerItems.ItemsUpdatedEventGlobal += OnItemsUpdate;
        Player.OnAfterLoaded += OnPlayerLoaded;
        OnItemUpdate(itemID, 0);
    }

    protected override void WhenDisabled()
    {
        StopAllCoroutines();
        PlayerItems.ItemsUpdatedEventGlobal -= OnItemsUpdate;
        Player.OnAfterLoaded -= OnPlayerLoaded;
    }

    void OnPlayerLoaded(Player player, bool isFirstLoad) => OnItemUpdate(itemID, 0);

    void OnItemsUpdate(Player player, int id, double count)
    {
        if (player.IsCurrent)
            OnItemUpdate(id, count);
    }
}
