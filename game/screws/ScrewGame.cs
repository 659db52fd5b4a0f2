namespace Vantor.Game;

/// <summary>Holds the settings of the screw puzzle, and loads, places and destroys its levels.</summary>
public class ScrewGame : SceneComponent
{
    static ScrewGame instance;
    static SceneObject levelObject;

    // Counts requests, so that a load which ends after the game has moved on is dropped.
    static int request;

    [Stored, Description("the marker that a plate gets over each screw")] HoleInIron holeInIronTemplate;
    [Stored] Screw screwTemplate;
    [Stored, Description("seconds")] int softGameTime = 60, hardGameTime = 180;
    [Stored, Description("the cover of a hole that opens for a price")] AdsHole adsInHole;
    [Stored, Description("while the player has this effect, covered holes start open")] EffectData extraHolesEffect;
    [Stored, Description("while the player has this effect, there is no cooldown")] EffectData notimeoutEffect;
    [Stored, Description("the game window creates the level; otherwise it stands in the scene")] bool interceptInstantiate;
    [Stored, Description("touches are converted through the interface's camera")] bool checkClicksAsGUI;
    [Stored, Description("collected screws vanish with _effectName")] bool _useOtherParticleEffectOnBoltCollection;
    [Stored] string _effectName = "Puff";
    [Stored, Description("the squared distance under which a plate's hole lies on a hole of the board")] float distToSameHole = 0.0015f;
    [Stored, Description("a plate within this distance covers a hole")] float holeCheckRadius = 0.14f;
    [Stored, Description("where a level stands in the scene while it is played")] Vector3 fieldPosition = new(0, 1, 1);

    AddressableAssetsLoader<SceneObject> loader;

    /// <summary>The argument is the level's template, or null if there is no such level.</summary>
    public static event Action<SceneObject> OnLevelLoaded;

    public static event Action OnLevelUnloaded;

    /// <summary>The camera through which a level in the scene is touched.</summary>
    public static Camera GameCamera { get; set; }

    public static int SoftGameTime => instance.softGameTime;
    public static int HardGameTime => instance.hardGameTime;
    public static HoleInIron HoleInIronTemplate => instance.holeInIronTemplate;
    public static Screw ScrewTemplate => instance.screwTemplate;
    public static AdsHole AdsInHole => instance.adsInHole;
    public static bool InterceptInstantiate => instance.interceptInstantiate;
    public static bool CheckClicksAsGUI => instance.checkClicksAsGUI;
    public static float DistToSameHole => instance.distToSameHole;
    public static float HoleCheckRadius => instance.holeCheckRadius;

    public static bool ExtraHolesActive() => instance != null && IsActive(instance.extraHolesEffect);
    public static bool NoTimeoutActive() => instance != null && IsActive(instance.notimeoutEffect);

    public static bool CanUseOtherParticleEffectOnBoltCollection(out string effectName)
    {
        effectName = instance._useOtherParticleEffectOnBoltCollection ? instance._effectName : "";
        return instance._useOtherParticleEffectOnBoltCollection;
    }

    public static void CreateLevel(bool isSoft, string name)
    {
        var own = ++request;
        GetLevelTemplate(isSoft, name, template =>
        {
            if (own == request)
                ShowLevel(template);
        });
    }

    /// <summary>Loads the level of that name, or the first one if the name is empty. The callback gets null if there is none.</summary>
    public static async void GetLevelTemplate(bool isSoft, string name, Action<SceneObject> onLoad)
    {
        foreach (var entry in (isSoft ? PlayerBolts.Current.Soft : PlayerBolts.Current.Hard).Entries)
        {
            if ((!string.IsNullOrWhiteSpace(name) && entry.Name != name) || !entry.TryGetData<BoltsLevelData>(out var data))
                continue;
            var template = await (instance.loader ??= new()).LoadAssetAsync(data.LevelObject);
            // A cached level would otherwise arrive before the game window has opened.
            Delay.Call(() => onLoad(template));
            return;
        }
        onLoad(null);
    }

    public static void PlaceFieldToPosition()
    {
        if (instance != null && levelObject != null)
            levelObject.Transform.Position = instance.fieldPosition;
    }

    public static void DestroyLevel()
    {
        request++;
        Destroy(levelObject);
        OnLevelUnloaded?.Invoke();
    }

    protected override void WhenCreated() => instance = this;
    protected override void WhenDestroyed() => loader?.Dispose();

    static bool IsActive(EffectData effect) => effect != null && PlayerEffects.Current.GetEffectValue(effect) != 0;

    static void ShowLevel(SceneObject template)
    {
        if (InterceptInstantiate)
            OnLevelLoaded?.Invoke(template);
        else if (template != null)
        {
            Destroy(levelObject);
            levelObject = template.Clone(null, position: Vector3.Zero);
        }
    }
}
