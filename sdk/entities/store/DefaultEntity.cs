/*
 * Holds what designers set for one placed entity and turns it into the record that the entity
 * store works with. EntitiesData.Gather finds the markers below an object and calls MakeRecord on
 * each, passing the whole list so that references between markers can become packed ids.
 * PlayerEntities later creates the entities from those records.
 */
namespace Vantor.SDK;

/// <summary>
/// Marks the place of an entity that every new game has. The marker only describes the entity; the store creates it when a profile loads.
/// </summary>
public sealed class DefaultEntity : SceneComponent
{
    [Description("its number in saved games, unique in the scene; it never changes and is never used again")]
    public ushort id;

    public EntityData.Reference type;
    public bool flipped;

    [Description("chooses among its looks; left out, its id")]
    public int? seed;

    [Description("stored fields of the entity that differ from its type, as JSON")]
    public string fields = "";

    [Description("the entity that hides this one until it is removed")]
    public DefaultEntity under;

    [Description("games that were begun before this version do not get it")]
    public GameVersion onlyFromVersion;

    [Description("where it stands in games that were saved by `legacyVersion` or an earlier one")]
    public Vector3? legacyPosition;

    [Description("the last version of the game whose saves use the legacy position")] public GameVersion legacyVersion;

    /// <summary>
    /// The list must contain all markers of the set, because Owns is found by searching it for
    /// those whose under is this marker. If B and C lie under A, the record of A owns both ids, and
    /// B and C each name A as Parent; a Parent of 0 means that nothing hides the entity.
    /// </summary>
    internal PlayerEntities.EntityDefaultCache MakeRecord(List<DefaultEntity> all, bool isGlobal) => new()
    {
        ID = PackedID(isGlobal),
        DataID = type,
        Seed = seed ?? id,
        SerializedInfo = fields,
        Position = Transform.Position,
        Rotation = Transform.Euler,
        IsFlipped = flipped,
        HierarchyParent = Transform.Parent,
        OnlyFromVersion = onlyFromVersion,
        UseLegacyPosition = legacyPosition != null,
        LegacyPosition = legacyPosition ?? Vector3.Zero,
        LegacyPositionVersion = legacyVersion,
        Parent = under == null ? (ushort)0 : under.PackedID(isGlobal),
        Owns = [.. all.FindAll(other => other.under == this).ConvertAll(other => other.PackedID(isGlobal))],
    };

    /// <summary>
    /// Packs with the same flags as EntitiesData.GetNextID, so markers and stored records share one
    /// range of ids.
    /// </summary>
    ushort PackedID(bool isGlobal) => EntityID.GetValue(id, true, isGlobal);
}
