namespace Vantor.Game;

/// <summary>Bursts fireworks over the interface, one after another. Its object is on only during a show.</summary>
public class FestivalFireworks : SceneComponent
{
    const float SecondsAfterLoad = 5, SecondsBetween = 0.2f, SecondsToFade = 5;

    [Description("each firework is a copy of one of these")]
    public SceneObject[] fireworkPrefab = [];

    public int fireworkCount;

    [Sound, Description("played at each burst")]
    public string sound = "";

    readonly List<SceneObject> fireworks = [];
    Vector2 fireworkTransform;
    Coroutine show;

    public static FestivalFireworks Instance { get; private set; }

    public static void Play()
    {
        if (Instance == null && GUIManager.Instance != null)
            Instance = GUIManager.Instance.SceneObject.GetBelow<FestivalFireworks>(true);
        if (Instance != null)
            Instance.Open();
        else
            EngineLog.Error("Fireworks is null");
    }

    /// <summary>A show that is due while the scene is still appearing is left out.</summary>
    public bool TryOpen() => FrameTime.SinceSceneLoad >= SecondsAfterLoad;

    public void Open()
    {
        if (!TryOpen())
            return;
        SceneObject.SetActive(true);
        this.StartCoroutine(Show(), ref show);
    }

    public void Close() => SceneObject.SetActive(false);

    public void NewFireworkTransform() => fireworkTransform = new(Dice.Range(-450, 450), Dice.Range(-250, 250));

    protected override void WhenCreated() => Instance = this;

    IEnumerator Show()
    {
        for (var i = 0; i < fireworkCount; i++)
        {
            if (i == fireworks.Count)
                fireworks.Add(fireworkPrefab.GetRandom().Clone(Transform, active: false));
            NewFireworkTransform();
            fireworks[i].SetActive(false);
            fireworks[i].Transform.LocalPosition = new(fireworkTransform, 0);
            fireworks[i].SetActive(true);
            Sound.Play(sound);
            yield return Yield.Seconds(SecondsBetween);
        }
        yield return Yield.Seconds(SecondsToFade);
        foreach (var firework in fireworks)
        {
            firework.SetActive(false);
            yield return null;
        }
        Close();
    }
}
