/*
 * Supplies the text for the condition and has the camera show an entity that is still to be
 * removed; CanShow and Show both pick it through TryGetEntity.
 */
namespace Vantor.SDK;

/// <summary>Asks the player to tidy up, and shows the last of the entities that still stand.</summary>
public class ConditionDefaultEntitiesRemovedDescription : ConditionDescription<ConditionDefaultEntitiesRemoved>
{
    public StringLocale Description = new("quest_cleanup");

    public static bool TryGetEntity(ConditionDefaultEntitiesRemoved condition, out EntityBase entity)
    {
        entity = null;
        // Goes backwards and stops at the first hit: of 11, 12 and 13 with 13 gone, it returns 12.
        // The store must exist, which CanShow tests first.
        for (var i = condition.DefaultEntities.Length - 1; i >= 0 && entity == null; i--)
            entity = PlayerEntities.Current.GetEntityByID(condition.DefaultEntities[i]);
        return entity != null;
    }

    public override string GetDescription(ConditionDefaultEntitiesRemoved _condition) => Description.Get();

    public override bool CanShow(ConditionDefaultEntitiesRemoved _condition) => PlayerEntities.Current != null && TryGetEntity(_condition, out _);

    public override void Show(ConditionDefaultEntitiesRemoved _condition)
    {
        if (TryGetEntity(_condition, out var entity))
            GameCamera.Instance.ShowObject(null, entity);
    }
}
