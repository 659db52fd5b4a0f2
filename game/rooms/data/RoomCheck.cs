/*
 * Looks for names in the room data that lead nowhere and reports each under the room's items. Run
 * visits the rooms, and FindProblems yields its texts one by one, so a room with several mistakes
 * gets them all listed. It goes through the looks, then the locked looks of the groups, then the
 * stages with their levels.
 */
namespace Vantor.Game;

/// <summary>The parts of a room refer to each other by name, which the loader cannot check.</summary>
sealed class RoomCheck : ContentCheck
{
    public override string Rule => "Every name in a room leads to an item, a look, a slot, a group level or a picture of that room.";

    public override void Run(ContentReport report) => report.ForEach<RoomData>((path, room) =>
    {
        foreach (var problem in FindProblems(room))
            report.Add(path, room, nameof(RoomData.items), problem);
    });

    static IEnumerable<string> FindProblems(RoomData room)
    {
        var atlas = room.atlasReference == null ? null : AssetStore.Load<Atlas>(room.atlasReference.Guid);
        // Without a loaded atlas no picture is reported, and an empty picture name is accepted.
        bool IsMissing(string sprite) => atlas != null && !string.IsNullOrEmpty(sprite) && atlas.Get(sprite) == null;

        foreach (var item in room.items)
            foreach (var variant in item.variants)
            {
                if (IsMissing(variant.icon))
                    yield return $"the atlas has no picture '{variant.icon}'";
                foreach (var part in variant.parts)
                {
                    if (IsMissing(part.image))
                        yield return $"the atlas has no picture '{part.image}'";
                    if (!room.GetFullPartList(item.name).Contains(part.slot))
                        yield return $"'{item.name}' has no slot '{part.slot}'";
                }
            }
        foreach (var group in room.itemGroups)
            foreach (var locked in group.lockedVariants)
                if (room.GetItemVariant(group.name, locked.variant) == null)
                    yield return $"'{group.name}' has no look '{locked.variant}'";
        foreach (var stage in room.stages)
        {
            var level = room.GetLevel(stage.name, stage.level);
            if (level == null)
                yield return $"there is no group '{stage.name}' with a level {stage.level}";
            // A missing level has been reported above, so both loops then run over nothing. Levels
            // that no stage uses are not examined here.
            foreach (var upgrade in level?.itemStates ?? [])
                if (room.GetItem(upgrade.item) == null)
                    yield return $"there is no item '{upgrade.item}'";
            foreach (var before in level?.prerequisites ?? [])
                if (room.GetLevel(before.name, before.level) == null)
                    yield return $"there is no group '{before.name}' with a level {before.level}";
        }
    }
}
