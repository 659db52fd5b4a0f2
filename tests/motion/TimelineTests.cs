/*
 * Checks when a TimelinePlayer starts, pauses and ends its clips, hears signals and stops. Make
 * loads a timeline with two clips, from 0 to 1 and from 0.5 to 1.5 seconds, and a signal at 0.9.
 * Run, Ear and the Stopped handler write what happens into the shared log, and a test compares
 * that text, so the order of calls is checked as well. Take empties the log, which keeps one check
 * from seeing the entries of the one before.
 */
namespace Cloverfold.Tests;

public class TimelineTests
{
    static readonly List<string> log = [];

    [PlayTest]
    public void Clips_begin_blend_and_end_in_time_and_a_signal_is_heard()
    {
        var player = Make();
        player.Play();
        Play.Wait(0.75f);
        Assert.Equal("play 1, play 2", Take());
        Play.Wait(0.3f);
        // At about 1.05 seconds the signal at 0.9 has been heard and the first clip is over. It is
        // only paused here; its end is told when the whole timeline stops.
        Assert.Equal("ping, pause 1", Take());
        Play.Wait(1);
        Assert.Equal("pause 2, end 1, end 2, stopped", Take());
        Assert.False(player.IsPlaying);
        // Where the clips overlap their weights change, but the sum must stay 1.
        Assert.Equal(1, Mixer.MostWeight, 2);
        Assert.Equal(1, Mixer.LeastWeight, 2);
    }

    [PlayTest]
    public void Stopped_by_code_it_tells_once_and_ends_its_clips()
    {
        var player = Make();
        player.Play();
        Play.Frames(2);
        player.Stop();
        player.Stop();
        Play.Frames(2);
        // The second clip has not begun, so it gets no play or pause, but it is still told the
        // end. The second Stop adds nothing.
        Assert.Equal("play 1, pause 1, end 1, end 2, stopped", Take());
    }

    [PlayTest]
    public void On_an_object_that_is_off_it_begins_when_that_is_switched_on()
    {
        var player = Make();
        player.SceneObject.SetActive(false);
        player.Play();
        Play.Frames(2);
        Assert.Equal("", Take());
        player.SceneObject.SetActive(true);
        // No frame runs between switching on and this check, so the start has to happen at once.
        Assert.Equal("play 1", Take());
    }

    [PlayTest]
    public void A_clip_may_stop_it_and_one_that_fails_does_not()
    {
        var player = Make();
        // Clip 1 throws in each of its frames, yet the timeline must reach 0.5 seconds, where clip
        // 2 begins and stops the player from inside its own frame.
        Run.Frame = number =>
        {
            if (number == 1)
                throw new InvalidOperationException("A clip that fails.");
            player.Stop();
        };
        player.Play();
        Play.Wait(0.6f);
        Assert.Equal("play 1, play 2, pause 1, pause 2, end 1, end 2, stopped", Take());
        Assert.False(player.IsPlaying);
    }

    [PlayTest]
    public void In_a_loop_signals_are_heard_in_each_round()
    {
        var player = Make();
        // The signal sits on the very start of a round. Rounds of 1.5 seconds begin at 0, 1.5 and
        // 3, so 3.2 seconds hold three of them.
        player.Asset.Signals[0].Time = 0;
        player.Play(TimelineWrap.Loop);
        Play.Wait(3.2f);
        Assert.Equal(3, Take().Split("ping").Length - 1);
    }

    static TimelinePlayer Make()
    {
        Content.Write("scene.yaml", """
            !Timeline
            Tracks:
              - !TimelineTests.TestTrack
                Clips:
                  - { Start: 0, Duration: 1, Asset: !TimelineTests.TestClip { Number: 1 } }
                  - { Start: 0.5, Duration: 1, Asset: !TimelineTests.TestClip { Number: 2 } }
            Signals: [ { Time: 0.9, Signal: signals/ping } ]
            """);
        Content.Write("signals/ping.yaml", "!Signal {}");
        // Ear sits on the same object as the player, and that is where the signals arrive.
        var player = new SceneObject("Scene", typeof(Ear)).Add<TimelinePlayer>();
        player.Asset = AssetStore.Load<Timeline>("scene");
        Assert.Empty(Content.Problems);
        player.Stopped += _ => log.Add("stopped");
        return player;
    }

    static string Take()
    {
        string all = string.Join(", ", log);
        log.Clear();
        return all;
    }

    /// <summary>
    /// The YAML in Make names this class and TestClip, so renaming one means changing the text too.
    /// </summary>
    public sealed class TestTrack : Track
    {
        public override TrackBehaviour CreateTrackMixer(TimelineGraph graph, SceneObject owner, int inputCount) => new Mixer();
    }

    sealed class Mixer : TrackBehaviour
    {
        /// <summary>
        /// The player creates the mixer, so a test reads the results from static fields. They start
        /// at 0 and 9, so the check for 1 fails if no frame was measured.
        /// </summary>
        public static float MostWeight = 0, LeastWeight = 9;

        public override void ProcessFrame(in TrackFrame info)
        {
            float sum = 0;
            foreach (var input in info.Inputs)
                sum += input.Weight;
            // Measured is the stretch around the overlap from 0.5 to 1, with a little of each clip
            // alone on both sides.
            if (info.Time is < 0.4f or > 1.1f)
                return;
            (MostWeight, LeastWeight) = (Math.Max(MostWeight, sum), Math.Min(LeastWeight, sum));
        }
    }

    public sealed class TestClip : TrackClip
    {
        public int Number;
        public override TrackBehaviour CreatePlayable(TimelineGraph graph, SceneObject owner) => new Run { Number = Number };
    }

    sealed class Run : TrackBehaviour
    {
        /// <summary>
        /// Static, because the clips are created from the asset and a test has no hold on the
        /// single Run. It gets the clip's number to tell them apart.
        /// </summary>
        public static Action<int> Frame = _ => { };
        public int Number;
        public override void ProcessFrame(in TrackFrame info) => Frame(Number);
        public override void OnBehaviourPlay(TimelineGraph graph) => log.Add("play " + Number);
        public override void OnPause(TimelineGraph graph) => log.Add("pause " + Number);
        public override void OnGraphStop(TimelineGraph graph) => log.Add("end " + Number);
    }

    sealed class Ear : SceneComponent, ISignalReceiver
    {
        public void OnNotify(TimelinePlayer origin, Signal signal, object context) => log.Add(signal.ObjectName);
    }
}
