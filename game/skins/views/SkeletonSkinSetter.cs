/*
 * Translates a database skin into the name of a puppet's skin and applies it. SetSkin looks the
 * name up in SkinMatching, which is built from the stored pairs on first use.
 */
namespace Vantor.Game;

/// <summary>Dresses a puppet in one of its own skins.</summary>
public class SkeletonSkinSetter : SkinSetter
{
    [Stored] Puppet skeletonRenderer;
    [Stored] List<SkeletonSkin> skeletonSkins = [];

    Dictionary<string, string> skinMatching;

    /// <summary>The names of the puppet's skins by the names of the database's.</summary>
    public Dictionary<string, string> SkinMatching
    {
        get
        {
            // The map is kept once built, so a pair changed later has no effect on it.
            if (skinMatching != null)
                return skinMatching;
            skinMatching = [];
            // Pairs whose id is not in the database are skipped. The key is ObjectName because
            // Skin.Name returns the same value.
            foreach (var pair in skeletonSkins)
                if (SkinDatabase.Get(pair.SkinID) is var entry && entry != null)
                    skinMatching[entry.ObjectName] = pair.SkeletonName;
            return skinMatching;
        }
    }

    public override void SetSkin(Skin skin)
    {
        if (!SkinMatching.TryGetValue(skin.Name, out var name))
            return;
        skeletonRenderer.SetSkin(name);
        skeletonRenderer.SlotsToSetup();
        skeletonRenderer.Rebuild();
    }

    public class SkeletonSkin
    {
        [Stored, Id(typeof(SkinDatabase))] int skinId = -1;

        [Stored, Description("the name of the puppet's skin; empty for the pictures of its template")]
        string skeletonName = "";

        public int SkinID { get => skinId; set => skinId = value; }
        public string SkeletonName => skeletonName;
    }
}
