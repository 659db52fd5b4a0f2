namespace Vantor.Game;

/// <summary>A button for each sound and each piece of music, and a list of what plays.</summary>
public sealed class SoundSample : SceneComponent
{
    /// <summary>Holds the buttons of the music.</summary>
    public Transform Music;
    public Text Playing;
    public SoundObject Sound;

    SoundObject music;

    protected override void WhenCreated()
    {
        var button = Transform.Child(0).SceneObject;
        var effects = new SortedDictionary<string, List<SoundClip>>();
        foreach (var clip in AssetStore.LoadAll<SoundClip>("sounds"))
        {
            bool isMusic = AssetStore.PathOf(clip).Contains("/music/");
            if (isMusic) Add(button, clip.ObjectName, Music, () => Change(clip));
            else
            {
                var name = clip.ObjectName.TrimEnd('1', '2', '3').TrimEnd('-');
                if (!effects.TryGetValue(name, out var takes)) effects[name] = takes = [];
                takes.Add(clip);
            }
        }
        foreach (var (name, takes) in effects) Add(button, name, Transform, () => Play(takes));
        EngineObject.DestroyNow(button);
    }

    protected override void EveryFrame()
    {
        var lines = new List<string>();
        foreach (var source in SoundOutput.Playing)
            if (source.Clip != null) lines.Add($"{source.Clip.ObjectName}  {source.Time:0.0}");
        Playing.text = string.Join('\n', lines);
    }

    static void Add(SceneObject button, string name, Transform parent, Action click)
    {
        var copy = button.Clone(parent);
        copy.GetBelow<Text>().text = name;
        copy.Get<Button>().Clicks.Add(click);
    }

    void Play(List<SoundClip> takes)
    {
        var sound = SoundObject.Spawn(Sound, default, pooled: true, keepAcrossScenes: false);
        sound.Primary.Clip = takes[Dice.Range(0, takes.Count)];
        sound.Primary.Pitch = Dice.Range(0.97f, 1.03f);
        sound.Play();
    }

    void Change(SoundClip clip)
    {
        if (music != null) music.Stop(1);
        music = SoundObject.Spawn(Sound, default, pooled: true, keepAcrossScenes: false);
        music.Primary.Clip = clip;
        music.Primary.Loop = true;
        music.Play();
        music.FadeIn(1);
    }
}
