namespace Cloverfold.Tests;

public class SoundManagerTests
{
    [PlayTest(WithGameContent = true)]
    public void The_player_hears_the_valley_and_can_switch_it_off()
    {
        SceneStore.Load("valley");
        Play.Wait(2);
        Assert.Equal((1, 1), (PlayerPrefs.GetInt("SFX"), PlayerPrefs.GetInt("Music")));
        Assert.Equal(["day"], Heard());

        // A window with music of its own, and back while that still fades in.
        StoredFields.FromJson("""{"windowsMusic":[{"WindowType":"UISettingsInterface","soundID":"music-evening"}]}""", SoundManager.instance);
        Play.Tap("settings");
        Play.Wait(0.2f);
        Assert.Equal(["day", "evening", "tap", "window-open"], Heard().ConvertAll(static name => name.Split("-1")[0].Split("-2")[0].Split("-3")[0]));
        Play.Wait(1);
        Assert.Equal(["evening"], Heard());
        Play.Press(Key.Escape);
        Play.Wait(1);
        Assert.Equal(["day"], Heard());
        StoredFields.FromJson("""{"windowsMusic":[]}""", SoundManager.instance);

        for (var i = 0; i < 10; i++)
            Sound.Play("tap");
        Assert.Equal(2, Heard().Count);

        Play.Tap("settings");
        Play.Wait(1);
        Play.Tap("Sound/Switch");
        Play.Wait(0.5f);
        Play.Press(Key.Escape);
        Play.Wait(0.1f);
        Assert.Equal(["day"], Heard());
        SoundManager.ForceMute(false);
        Assert.Equal(0, Sound.GetCategoryVolume("SFX"));

        SoundManager.ToggleMusic(false);
        Play.Wait(0.6f);
        Assert.Empty(Heard());
        Assert.Equal(1, Sound.GetCategoryVolume("Music"));
        Play.Wait(0.6f);
        Assert.Equal((0, 0, 0), (Sound.GetCategoryVolume("Music"), PlayerPrefs.GetInt("SFX"), PlayerPrefs.GetInt("Music")));

        // Off and on again at once: it must not fall silent a second later.
        SoundManager.ToggleMusic(true);
        SoundManager.ToggleMusic(false);
        SoundManager.ToggleMusic(true);
        Play.Wait(2);
        Assert.Equal(["day"], Heard());
        Assert.Equal(1, Sound.GetCategoryVolume("Music"));
    }

    static List<string> Heard()
    {
        var names = new List<string>();
        foreach (var source in SoundOutput.Playing)
            // The valley has two pieces that take turns.
            names.Add(source.Clip.ObjectName == "meadow" ? "day" : source.Clip.ObjectName);
        // The fish jump when they like.
        names.RemoveAll(static name => name == "splash");
        names.Sort();
        return names;
    }
}
