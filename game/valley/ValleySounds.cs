/*
 * Answers the sound requests of AudioController with a fixed set of sources made at creation, and
 * keeps one more for music. Both request events lead to the longest Play, which looks up the clips
 * by name, keeps them in a dictionary and hands one to the next voice in turn. The two switches
 * live in PlayerPrefs and are static, so they can be set without an instance; OnSwitched then
 * brings the music in line.
 */
namespace Vantor.Game;

/// <summary>
/// Plays the sounds that any module asks for, and the music. A sound is named by its file in content/sounds; of files whose names end in -1, -2
/// and so on another one is heard each time.
/// </summary>
public sealed class ValleySounds : SceneComponent
{
    const string SoundKey = "SFX", MusicKey = "Music";
    const int Voices = 10;

    [Stored] SoundClip music;
    [Stored] float musicVolume = 0.5f;

    /// <summary>A sound of the world is heard in full so near to the middle of the view, and no more so far away.</summary>
    [Stored] float near = 7, far = 26;

    readonly Dictionary<string, SoundClip[]> known = [];
    readonly SoundSource[] voices = new SoundSource[Voices];
    SoundSource musician;
    int next;

    /// <summary>
    /// On until the player has chosen otherwise, as the default is 1.
    /// </summary>
    public static bool IsSoundOn { get => PlayerPrefs.GetInt(SoundKey, 1) == 1; set => Store(SoundKey, value); }

    public static bool IsMusicOn { get => PlayerPrefs.GetInt(MusicKey, 1) == 1; set => Store(MusicKey, value); }

    /// <summary>
    /// Static, so it outlives the component; WhenDestroyed has to unsubscribe, or a destroyed one
    /// would still be called.
    /// </summary>
    static event Action OnSwitched;

    protected override void WhenCreated()
    {
        for (var i = 0; i < Voices; i++)
            voices[i] = MakeSource("Voice");
        musician = MakeSource("Music");
        (musician.Clip, musician.Volume, musician.Loop) = (music, musicVolume, true);
        AudioController.OnAudioRequested2D += Play;
        AudioController.OnAudioRequested3D += Play;
        OnSwitched += PlayMusic;
        // Needs the musician made above, and starts the music if it is switched on.
        PlayMusic();
    }

    protected override void WhenDestroyed()
    {
        AudioController.OnAudioRequested2D -= Play;
        AudioController.OnAudioRequested3D -= Play;
        OnSwitched -= PlayMusic;
    }

    static void Store(string key, bool isOn)
    {
        PlayerPrefs.SetInt(key, isOn ? 1 : 0);
        PlayerPrefs.Save();
        OnSwitched?.Invoke();
    }

    SoundSource MakeSource(string name)
    {
        var made = new SceneObject(name);
        made.Transform.SetParent(Transform, false);
        return made.Add<SoundSource>();
    }

    void PlayMusic()
    {
        // Also runs when only the sounds are switched; music that already plays then goes on
        // without starting over.
        if (!IsMusicOn)
            musician.Stop();
        else if (!musician.IsPlaying)
            musician.Play();
    }

    /// <summary>
    /// With a blend of 0 the sound is not spatial, so the place given is of no matter.
    /// </summary>
    void Play(string name, float volume) => Play(name, Vector3.Zero, volume, 0);
    void Play(string name, Vector3 place, float volume) => Play(name, place, volume, 1);

    void Play(string name, Vector3 place, float volume, float spatialBlend)
    {
        if (!IsSoundOn || string.IsNullOrEmpty(name))
            return;
        // An empty result is kept too, so a missing name is searched for and warned about only
        // once.
        if (!known.TryGetValue(name, out var clips))
            known[name] = clips = Find(name);
        if (clips.Length == 0)
            return;
        // Voices are taken in a circle: the eleventh sound gets the first voice again, even if
        // that is still playing.
        var voice = voices[next++ % Voices];
        voice.Transform.Position = place;
        (voice.Clip, voice.Volume, voice.SpatialBlend, voice.MinDistance, voice.MaxDistance) = (clips[Dice.Range(0, clips.Length)], volume, spatialBlend, near, far);
        voice.Play();
    }

    static SoundClip[] Find(string name)
    {
        if (AssetStore.Load<SoundClip>("sounds/" + name) is { } only)
            return [only];
        var found = new List<SoundClip>();
        // Counts up from -1 and stops at the first gap: with -1, -2 and -4 present, only two are
        // found.
        while (AssetStore.Load<SoundClip>($"sounds/{name}-{found.Count + 1}") is { } one)
            found.Add(one);
        if (found.Count == 0)
            EngineLog.Warning($"There is no sound '{name}' in content/sounds.");
        return [.. found];
    }
}
