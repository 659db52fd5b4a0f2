namespace Vantor.Game;

/// <summary>The test that the achievement conditions about entities share.</summary>
static class EntityTypeFilter
{
    public static bool IsAmong(this EntityData type, int[] categories, int[] entities) =>
        type != null && (categories.Contains(type.Category) || entities.Contains(type.ID));
}
