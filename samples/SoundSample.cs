/*
 * Makes one button for each sound entry by cloning the first child, then rewrites a text every
 * frame with the clips that are playing and their time. Entries whose settings are named "Music"
 * go under Music and change the music; the others go under this object and play directly.
 */
namespace Vantor.Samples;

/// <summary>A button for each sound and each piece of music, and a list of what plays.</summary>
public sealed class SoundSample : SceneComponent
{
    /// <summary>Holds the buttons of the music.</summary>
    public Transform Music;
    public Text Playing;

    protected override void WhenCreated()
    {
        var button = Transform.Child(0).SceneObject;
        foreach (var sound in SoundDatabase.EnumerateEntries())
        {
            var isMusic = sound.Settings.Name == "Music";
            var copy = button.Clone(isMusic ? Music : Transform);
            copy.GetBelow<Text>().text = sound.ObjectName;
            copy.Get<Button>().Clicks.Add(() =>
            {
                if (isMusic)
                    SoundManager.instance.ChangeMusic(sound.ObjectName);
                else
                    sound.Play();
            });
        }
        // The template can go only after the loop, because each button is cloned from it.
        EngineObject.DestroyNow(button);
    }

    protected override void EveryFrame()
    {
        var lines = new List<string>();
        foreach (var source in SoundOutput.Playing)
            if (source.Clip != null)
                lines.Add($"{source.Clip.ObjectName}  {source.Time:0.0}");
        Playing.text = string.Join('\n', lines);
    }
}
