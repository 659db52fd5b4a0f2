namespace Cloverfold.Tests;

using System.Linq;

/// <summary>One thing that the robot knows how to do. The robot finds every class that derives from this one.</summary>
abstract class Activity
{
    /// <summary>The order within a round. The robot goes through all chores of the farm, and then does one side activity.</summary>
    public enum Turns { Rewards, Collecting, Orders, Buying, Producing, Side }

    public Robot Robot { get; set; }

    public virtual Turns Turn => Turns.Side;

    protected static int Level => Player.Current.level;

    protected Needs Needs => Robot.Needs;

    /// <summary>Names the goods that this activity waits for, so that the farm makes them.</summary>
    public virtual void Ask(Needs needs) { }

    /// <summary>Does what is worth doing now, by taps and drags only. Returns false when there was nothing.</summary>
    public abstract bool Act();

    /// <summary>Sells some of a good to make room in a full storage. Returns whether it did.</summary>
    public virtual bool Sell(ItemData good, int count) => false;

    /// <summary>Leaves its own window, if that is open and Escape does not close it. Returns whether it did.</summary>
    public virtual bool Leave() => false;

    /// <summary>The player's entities of a class that stand finished and whole on open land.</summary>
    protected static List<T> Usable<T>(Predicate<T> condition = null) where T : EntityBase =>
        PlayerEntities.Current.GetEntities<T>(entity => IsUsable(entity) && (condition == null || condition(entity)));

    /// <summary>Goes through the entities by taking each time the one that is nearest to the middle of the view.</summary>
    protected static IEnumerable<T> NearestFirst<T>(List<T> entities) where T : EntityBase
    {
        while (entities.MinBy(static entity => Vector3.Distance(entity.Position, GameCamera.PointCamera())) is { } nearest)
        {
            entities.Remove(nearest);
            yield return nearest;
        }
    }

    public static bool IsUsable(EntityBase entity) => entity.isComplete && entity.CurrentEntityState != EntityState.BROKEN
        && !entity.IsRuined && IsOnOpenLand(entity);

    public static bool IsOnOpenLand(EntityBase entity) =>
        entity.ViewGameObject != null && entity.ViewGameObject.ActiveSelf && AreaManager.GetUnlocked(entity.Position);

    protected static double Owned(ItemData item) => PlayerItems.Current.ItemCount(item);

    protected static double Owned(string item) => PlayerItems.Current.ItemCount(item);

    protected static bool CanPay(IEnumerable<IItem> price) => PlayerItems.Current.CanRemoveItems(price);

    /// <inheritdoc cref="Robot.Try"/>
    protected bool Try(string deed, Func<bool> attempt) => Robot.Try(deed, attempt, isRoutine: Turn is Turns.Collecting or Turns.Producing);
}
