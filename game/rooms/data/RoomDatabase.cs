/*
 * Holds the settings that rooms share. The static members read the default settings through
 * Instance at each call, so a change there takes effect at once, and Instance must be available
 * before the first use.
 */
namespace Vantor.Game;

/// <summary>The rooms that the player can renovate.</summary>
public class RoomDatabase : Database<RoomDatabase, RoomData, RoomDatabase.CategorySettings>
{
    [Description("loads atlases by the rooms' references, which may be downloaded, and not by their paths")]
    public bool loadAtlasesByAddress;

    public static SlotEffects effects => Instance.DefaultSettings.effects;

    /// <summary>The boost that makes every look free, or null.</summary>
    public static EffectData FreeChoiseEffect => Instance.DefaultSettings.freeChoisesEffectData;

    /// <summary>
    /// A database with no boost set counts as not free, so callers can ask without a null check of
    /// their own.
    /// </summary>
    public static bool IsChoiceFree => FreeChoiseEffect != null && FreeChoiseEffect.IsActive;

    public RoomData GetByName(string roomName) => Get(roomName);

    public class CategorySettings : Settings
    {
        [Description("how parts appear and how they look in a preview; only the default settings count")]
        public SlotEffects effects = new();
        [Description("the picture is larger than the screen, so the view scrolls to a step and does not lean towards it")]
        public bool useScrollerMode;
        [Description("while the player has this boost, choosing a look costs nothing")]
        public EffectData freeChoisesEffectData;
    }
}
