/*
 * Runs one coroutine, UpdateAnim, that shows the screen, starts the scene, waits for the profile
 * and fades out. The player's load events steer it through flags: finalizeLoad ends the waiting,
 * isFirstLoad decides whether the scene is loaded too, and hasScene lets the profile load begin. A
 * failed load stops the coroutine and shows the failure object until TryAgain restarts it. The
 * object outlives scene changes and releases its assets when it is destroyed at the end.
 */
namespace Vantor.Game;

/// <summary>The start-up screen. It loads the game's scene, stays until the profile is loaded there, then fades out and destroys itself.</summary>
public class Preloader : SceneComponent
{
    [Description("the scene to load")]
    public string RoomName;

    public Text LoadingText;
    public Slider Progressbar;

    [Description("pulses while loading; may be left out")]
    public RectTransform LoadingIcon;

    public RectTransform Background;
    public CanvasFade AlphaCanvas, AlphaProgressbar;

    [Description("seconds between two messages")]
    public float deltaTime = 8;

    [Description("seconds that the loaded screen waits at most for what the player will see first")]
    public float longestWaitForView = 3;

    [Description("each is shown at most once")]
    public List<StringLocale> LoadingMessages = [];

    [Description("shown when all others have been")]
    public StringLocale DefaultLoadMessage;

    [Description("released when the screen is gone")]
    public EngineObject[] AssetsToUnLoad = [];

    [MayBeLeftOut, Description("shown when the scene cannot be loaded; its button calls TryAgain")]
    public SceneObject Failure;

    Coroutine loading;
    /// <summary>
    /// The phase of the icon's pulse, which starts again at zero after each profile load.
    /// </summary>
    float time;
    bool finalizeLoad, isFirstLoad = true, hasScene;

    /// <summary>Reads the files again that could not be loaded, and restarts.</summary>
    public void TryAgain()
    {
        AssetStore.ForgetFailures();
        Restart();
    }

    /// <summary>Shows the screen from its beginning and loads the scene again.</summary>
    public void Restart()
    {
        Failure.SetActive(false);
        this.StartCoroutine(UpdateAnim(), ref loading);
    }

    protected override void WhenCreated()
    {
        Player.OnBeforeLoad += PlayerOnOnBeforeLoad;
        Player.OnAfterLoaded += PlayerOnOnAfterLoaded;
        // Holds the profile load back for as long as IsSceneMissing returns true.
        Player.OutLockOnStartLoading += IsSceneMissing;
        PlayerSceneManager.OnLoadFailed += ShowFailure;
        // The screen starts the change of scene itself, and would otherwise be removed with the
        // old scene before it could fade.
        SceneObject.KeepAcrossScenes();
        Restart();
    }

    protected override void WhenDestroyed()
    {
        Player.OnBeforeLoad -= PlayerOnOnBeforeLoad;
        Player.OnAfterLoaded -= PlayerOnOnAfterLoaded;
        Player.OutLockOnStartLoading -= IsSceneMissing;
        PlayerSceneManager.OnLoadFailed -= ShowFailure;
        foreach (var asset in AssetsToUnLoad)
            AssetStore.Release(asset);
    }

    /// <summary>The profile must wait for the scene in which it is loaded.</summary>
    bool IsSceneMissing() => !hasScene;

    /// <summary>
    /// Called by the scene manager's event and by UpdateAnim. As isFirstLoad is cleared only after
    /// a profile has loaded, a restart after a failed first load tries the scene again.
    /// </summary>
    void ShowFailure()
    {
        this.StopCoroutine(ref loading);
        AlphaProgressbar.Alpha = 0;
        Failure.SetActive(true);
    }

    void PlayerOnOnBeforeLoad(Player player, bool firstLoad)
    {
        // Cleared before any restart, or the new run would take the previous load's end for its
        // own and fade too early.
        finalizeLoad = false;
        SceneObject.SetActive(true);
        // On the first load the coroutine from WhenCreated is already running and waiting for this
        // profile.
        if (!isFirstLoad)
            Restart();
    }

    void PlayerOnOnAfterLoaded(Player player, bool firstLoad) => (time, finalizeLoad, isFirstLoad) = (0, true, false);

    IEnumerator UpdateAnim()
    {
        Progressbar.Value = 0;
        AlphaCanvas.Alpha = 1;
        AlphaProgressbar.Alpha = 0;
        // A copy, because shown messages are removed from it and a restart needs the full list
        // again.
        var messages = new List<StringLocale>(LoadingMessages);
        RefreshMessage(messages);
        yield return ContentStore.Initialize();
        while (AlphaProgressbar.Alpha < 1)
        {
            yield return Yield.Step;
            AlphaProgressbar.Alpha += 3 * FrameTime.Delta;
        }

        // The scene loads the profile, and a profile load restarts this screen: loading the scene a second time would never end.
        var loader = isFirstLoad ? SceneStore.LoadAsync(RoomName) : null;
        if (loader != null && !loader.Scene.IsValid)
        {
            ShowFailure();
            yield break;
        }
        // Set as soon as the load has started, not when it is done. It stays true, so later
        // profile loads are not held back.
        hasScene = true;
        yield return WaitForProfile(loader, messages);
        // Buildings would appear behind a title that fades at once. The wait is taken off the fading, so that the player can begin as soon.
        var loaded = FrameTime.ExactRealNow;
        yield return Yield.Until(() => !PlayerEntities.LoadingInView || FrameTime.ExactRealNow >= loaded + longestWaitForView);
        // If the view took 0.3 seconds, the fade lasts 0.7. After the full 3 seconds it would be
        // negative, so the lower limit of 0.4 applies.
        var fadeTime = (float)Math.Max(loaded + 1 - FrameTime.ExactRealNow, 0.4);

        while (AlphaCanvas.Alpha > 0)
        {
            yield return Yield.Step;
            AlphaCanvas.Alpha = Math.Max(AlphaCanvas.Alpha - FrameTime.Delta / fadeTime, 0);
        }
        Background.SceneObject.SetActive(false);
        Destroy(SceneObject);
    }

    IEnumerator WaitForProfile(SceneOperation loader, List<StringLocale> messages)
    {
        if (loader != null)
            loader.Priority = 1;
        // A time in the past makes the first pass choose a message at once; later ones follow
        // every deltaTime seconds.
        var updateTime = FrameTime.ExactRealNow - 1;
        while (!finalizeLoad)
        {
            if (FrameTime.ExactRealNow >= updateTime)
            {
                RefreshMessage(messages);
                updateTime = FrameTime.ExactRealNow + deltaTime;
            }
            time += FrameTime.Delta;
            if (LoadingIcon != null)
                LoadingIcon.LocalScale = Vector3.One * (1 + 0.04f * MathF.Sin(time));
            // Eases towards the square of the progress: at 0.5 the goal is 0.25, and a bar at 0
            // moves to 0.1875 in this frame. The lower limit of 0 keeps the bar from running back.
            if (loader != null)
                Progressbar.Value += 0.75f * Math.Max(loader.Progress * loader.Progress - Progressbar.Value, 0);
            // True for a finished loader and also for null, so a restart that loads no scene fills
            // the bar straight away.
            if (loader is not { IsDone: false })
            {
                // Without a loader the easing above is skipped and cannot disturb the animation to
                // the end.
                loader = null;
                Progressbar.SetAnimated(1, 1, Easing.easeInOutSine, _useFixedUpdate: true);
            }
            yield return Yield.Step;
        }
        yield return Yield.Step;
    }

    void RefreshMessage(List<StringLocale> messages)
    {
        var message = messages.Count == 0 ? DefaultLoadMessage : messages[Dice.Range(0, messages.Count)];
        // The default message is not in the list by then, so removing it changes nothing and it
        // can be shown repeatedly.
        messages.Remove(message);
        LoadingText.text = message.Text;
    }
}
