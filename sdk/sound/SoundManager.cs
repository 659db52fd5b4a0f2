namespace Vantor.SDK;

/// <summary>Plays the music of a scene, with other music for some windows, and keeps the player's switches for music and sounds.</summary>
[UpdateOrder(100)]
public partial class SoundManager : SceneComponent
{
    const float CrossFade = 0.5f, SilenceDelay = 1;

    [Stored, Description("the category that one switch turns off; its state is kept under that name")]
    string sfxCategory = "SFX", musicCategory = "Music";

    [Stored, Sound, Description("heard when something has succeeded")]
    string congrats = "";

    [Stored, Sound]
    [Description("the name of the sound of a purchase")] string purchase = "";

    [Stored, Description("the music of the scene; left out, the first of the category")]
    Sound.Reference defaultMusicData;

    [Stored]
    List<WindowMusic> windowsMusic = [];

    [Stored, Description("heard when a gain or a loss of these items is shown")]
    List<ItemSound> soundsOnGet = [], soundsOnSpend = [];

    static bool muted;

    string defaultMusicId, currentMusicId;
    Coroutine silencing;

    public static SoundManager instance { get; private set; }

    /// <summary>Whether the player wants to hear sounds, and music.</summary>
    public static bool sfx { get; private set; } = true;
    public static bool music { get; private set; } = true;

    public static Sound SoundCongrats => Sound.GetAudioItem(instance.congrats);
    public static Sound SoundPurchase => Sound.GetAudioItem(instance.purchase);

    public static void ToggleSound(bool value)
    {
        sfx = value;
        Sound.SetCategoryVolume(instance.sfxCategory, value ? 1 : 0);
        Store(instance.sfxCategory, value);
    }

    public static void ToggleMusic(bool value)
    {
        music = value;
        if (value)
            PlayMusic();
        else
            StopMusic();
        Store(instance.musicCategory, value);
    }

    /// <summary>Mutes all sounds except the music until it is called with false. Sounds that the player has switched off stay off.</summary>
    public static void ForceMute(bool value) => Sound.SetCategoryVolume(instance.sfxCategory, value || !sfx ? 0 : 1);

    public static void PlayMusic()
    {
        instance.StopCoroutine(ref instance.silencing);
        MuffleMusic(1);
        Sound.Play(instance.currentMusicId);
    }

    /// <param name="isForced">Stops at once, without a fade.</param>
    public static void StopMusic(bool isForced = false)
    {
        Sound.Stop(instance.currentMusicId);
        if (isForced || !instance.SceneObject.ActiveInTree)
            MuffleMusic(0);
        else
            instance.StartCoroutine(instance.Silence(), ref instance.silencing);
    }

    /// <summary>Mutes everything until <see cref="UnMuteAll"/> is called, for example during a video.</summary>
    public static void MuteAll()
    {
        muted = true;
        StopMusic(true);
        ForceMute(true);
    }

    public static void UnMuteAll()
    {
        if (!muted)
            return;
        muted = false;
        if (music)
            PlayMusic();
        ForceMute(false);
    }

    /// <summary>Lowers the music to a part of its volume.</summary>
    public static void MuffleMusic(float value) => Sound.SetCategoryVolume(instance.musicCategory, Math.Min(value, 1));

    /// <summary>Returns the music that is playing. There are two objects during a crossfade.</summary>
    public static List<SoundObject> GetCurrentMusic() => instance == null ? [] : Sound.GetPlayingSoundObjectsInCategory(instance.musicCategory);

    /// <summary>Cross-fades to other music, or for null to the scene's music. Does nothing while music is switched off.</summary>
    public void ChangeMusic(string soundId)
    {
        if (!music)
            return;
        currentMusicId = soundId ?? defaultMusicId;
        var target = Sound.GetPlayingSoundObjects(currentMusicId).First();
        if (target == null)
            target = Sound.Play(currentMusicId);
        if (target == null)
            return;
        target.StopAfterFade = false;
        target.FadeIn(CrossFade);
        foreach (var other in GetCurrentMusic())
            if (other.Sound != target.Sound)
            {
                other.StopAfterFade = true;
                other.FadeOut(CrossFade);
            }
    }

    protected override void WhenCreated()
    {
        instance = this;
        var defaultMusic = defaultMusicData.Entry;
        if (defaultMusic == null && SoundDatabase.Instance is { } sounds && sounds != null)
            defaultMusic = (Sound)sounds[sounds.GetSettings(musicCategory)].First();
        if (defaultMusic == null)
            EngineLog.Error($"There is no music: no sound is in the category '{musicCategory}'.", this);
        else
            currentMusicId = defaultMusicId = defaultMusic.ObjectName;
        ToggleSound(PlayerPrefs.GetInt(sfxCategory, 1) == 1);
        ToggleMusic(PlayerPrefs.GetInt(musicCategory, 1) == 1);
        ListenToEntities();
        WindowBase.OnOpened += OnWindowOpened;
        WindowBase.OnClosed += OnWindowClosed;
        PlayerItems.ItemUpdatedEventEndGlobal += OnItemShown;
        PlayerItems.Storage.OnStorageUpdate += OnStorageUpdate;
    }

    protected override void WhenDestroyed()
    {
        StopListeningToEntities();
        WindowBase.OnOpened -= OnWindowOpened;
        WindowBase.OnClosed -= OnWindowClosed;
        PlayerItems.ItemUpdatedEventEndGlobal -= OnItemShown;
        PlayerItems.Storage.OnStorageUpdate -= OnStorageUpdate;
        // The next scene has music of its own.
        Sound.StopCategory(musicCategory, CrossFade);
    }

    static void Store(string key, bool value)
    {
        PlayerPrefs.SetInt(key, value ? 1 : 0);
        PlayerPrefs.TrySave();
    }

    void OnItemShown(Player player, int id, double count, SceneObject source, DisplayType type, bool isFirst)
    {
        if (!sfx || count == 0 || type == DisplayType.Hidden || !player.IsCurrent || !player.IsLoadedSuccessfully)
            return;
        foreach (var sound in count > 0 ? soundsOnGet : soundsOnSpend)
            if (sound.id == id)
                Sound.Play(sound.soundID);
    }

    void OnStorageUpdate(PlayerItems.Storage storage, SceneObject caller) => Sound.Play(congrats);

    void OnWindowOpened(WindowBase window)
    {
        if (MusicOf(window) is { } found)
            ChangeMusic(found.soundID);
    }

    void OnWindowClosed(WindowBase window)
    {
        if (MusicOf(window) != null)
            ChangeMusic(null);
    }

    WindowMusic MusicOf(WindowBase window) => windowsMusic.Find(entry => entry.WindowType == window.GetType());

    IEnumerator Silence()
    {
        yield return Yield.Seconds(SilenceDelay);
        silencing = null;
        MuffleMusic(0);
    }

    public class ItemSound
    {
        [Id(typeof(ItemDatabase))]
        public int id = -1;

        [Sound]
        public string soundID = "";
    }

    public class WindowMusic
    {
        [Description("the window's class")]
        public TypeSerialized WindowType = new();

        [Sound, Description("the music while it is open")]
        public string soundID = "";
    }
}
