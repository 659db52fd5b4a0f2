namespace Cloverfold.Tests;

public class SoundObjectTests
{
    [PlayTest]
    public void A_sound_ends_in_its_time_tells_once_and_returns_to_the_pool()
    {
        var sound = Make(seconds: 1);
        int ends = 0;
        sound.OwnVolume = 0.5f;
        sound.Completed += _ => ends++;
        sound.Play();
        Play.Wait(0.9f);
        Assert.True(sound.IsPlaying);
        Assert.Single(SoundOutput.Playing);
        Play.Wait(0.2f);
        Assert.Equal((false, 1, false), (sound.IsPlaying, ends, sound.SceneObject.ActiveInTree));
        Assert.Empty(SoundOutput.Playing);
        Play.Wait(0.2f);
        Assert.Same(sound, Make(seconds: 1));
        Assert.Equal((1f, 1), (sound.OwnVolume, ends));
    }

    [PlayTest]
    public void A_fade_out_cancelled_half_way_lets_it_go_on()
    {
        var sound = Make(seconds: 5);
        sound.Play();
        Play.Wait(0.1f);
        sound.Stop(1);
        Play.Wait(0.5f);
        Assert.True(sound.IsFadingOut);
        Assert.InRange(sound.Primary.Volume, 0.4f, 0.6f);
        sound.StopAfterFade = false;
        sound.FadeIn(0.5f);
        Play.Wait(1);
        Assert.Equal((true, 1f), (sound.IsPlaying, sound.Primary.Volume));
        sound.Stop(0.2f);
        Play.Wait(0.3f);
        Assert.False(sound.IsPlaying);
    }

    [PlayTest]
    public void A_paused_sound_holds_its_place_and_wakes_with_the_new_volume()
    {
        float category = 1;
        SoundObject.VolumeRule = _ => category;
        var sound = Make(seconds: 1);
        sound.Play();
        Play.Wait(0.5f);
        sound.Pause();
        Play.Wait(2);
        Assert.Equal((false, true), (sound.IsPlaying, sound.IsPaused));
        Assert.InRange(sound.PlayTime, 0.48f, 0.56f);
        category = 0.25f;
        sound.Resume();
        Assert.Equal(0.25f, sound.Primary.Volume);
        Play.Wait(0.3f);
        Assert.True(sound.IsPlaying);
        Play.Wait(0.3f);
        Assert.False(sound.IsPlaying);
    }

    [PlayTest]
    public void A_sequence_overlaps_its_items_on_one_object()
    {
        double begin = SoundClock.Now;
        var starts = new List<double>();
        SoundObject.NextItem = _ => starts.Count < 2 ? -0.2f : float.NaN;
        SoundObject.PlayNext = (next, time) =>
        {
            starts.Add(Math.Round(time - begin, 3));
            next.Primary.Clip = Tone(1);
            next.PlayAt(time);
        };
        var sound = Make(seconds: 1);
        sound.Sound = "sequence";
        sound.Play();
        Play.Wait(0.9f);
        Assert.True(sound.Primary.IsPlaying && sound.Secondary.IsPlaying);
        Assert.InRange(sound.Secondary.Volume, 0.3f, 0.7f);
        Play.Wait(1.6f);
        Assert.Equal([0.8, 1.6], starts);
        Play.Wait(0.3f);
        Assert.False(sound.IsPlaying);
    }

    static SoundObject Make(float seconds)
    {
        var template = new SceneObject("SoundObject");
        template.SetActive(false);
        template.Add<SoundObject>();
        var sound = SoundObject.Spawn(template.Get<SoundObject>(), default, pooled: true, keepAcrossScenes: false);
        sound.Primary.Clip = Tone(seconds);
        return sound;
    }

    static SoundClip Tone(float seconds) => new("tone", new short[(int)(seconds * 48000)], 1, 48000);
}
