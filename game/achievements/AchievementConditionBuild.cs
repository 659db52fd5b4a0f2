/*
 * Listens to the builder's global event from Begin until End, and completes when the built
 * entity's type passes the shared IsAmong test by category or by ID. With both lists empty,
 * nothing matches.
 */
namespace Vantor.Game;

/// <summary>Completes when a building of some kinds is finished.</summary>
public class AchievementConditionBuild : TutorialCondition
{
    [Category]
    [Description("an entity counts if it is of one of these categories")] public int[] categories = [];

    [Id(typeof(EntityDatabase))]
    [Description("entities of these types count too")] public int[] entities = [];

    protected override void Begin() => EntityBuilder.OnGlobalBuilt += OnBuilt;
    protected override void End() => EntityBuilder.OnGlobalBuilt -= OnBuilt;

    void OnBuilt(EntityBase entity, bool flag)
    {
        if (entity.EntityData.IsAmong(categories, entities))
            Complete();
    }
}
