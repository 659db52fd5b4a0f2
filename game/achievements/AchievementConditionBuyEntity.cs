namespace Vantor.Game;

/// <summary>After each purchase of some kinds of entities, sets the steps to how many of them the player has, finished or not.</summary>
public class AchievementConditionBuyEntity : AchievementCondition
{
    [Category]
    [Description("an entity counts if it is of one of these categories")] public int[] categories = [];

    [Id(typeof(EntityDatabase))]
    [Description("entities of these types count too")] public int[] entities = [];

    public override bool IsIncremental => false;

    protected override void Begin() => EntityBuilder.OnGlobalConfirm += OnConfirm;

    protected override void End()
    {
        EntityBuilder.OnGlobalConfirm -= OnConfirm;
        if (PlayerEntities.Current != null)
            Steps = PlayerEntities.Current.GetEntities(Counts).Count;
    }

    bool Counts(EntityBase entity) => entity is EntityBuilder builder
        ? builder.IsSet && builder.Entity.IsAmong(categories, entities)
        : entity.EntityData.IsAmong(categories, entities);

    void OnConfirm(EntityBuilder builder, bool success)
    {
        if (success && builder.Entity.IsAmong(categories, entities))
            Complete();
    }
}
