/*
 * Listens to the global collect event from Begin until End, and completes when the collected
 * entity's type passes the shared IsAmong test.
 */
namespace Vantor.Game;

/// <summary>Completes when something of some kinds is cleared away.</summary>
public class AchievementConditionDestroy : TutorialCondition
{
    [Category]
    [Description("an entity counts if it is of one of these categories")] public int[] categories = [];

    [Id(typeof(EntityDatabase))]
    [Description("entities of these types count too")] public int[] entities = [];

    protected override void Begin() => EntityCollectable.OnCollect += OnCollect;
    protected override void End() => EntityCollectable.OnCollect -= OnCollect;

    bool OnCollect(EntityCollectable collectable, bool flag)
    {
        if (collectable.EntityData.IsAmong(categories, entities))
            Complete();
        // A match and a miss give the same answer, so the kinds chosen here never affect it.
        return true;
    }
}
