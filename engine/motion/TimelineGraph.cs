/*
 * Builds a mixer for each track and a behaviour for each clip with an asset, then turns times into
 * calls on them. Play tells only the mixers. Evaluate compares the time with each clip's span,
 * reports entering and leaving, and sends frames to the running clips and then to their mixer.
 * Stop pauses first and then tells every behaviour that the graph ends. A callback may pause or
 * stop the run, which Evaluate notices by the interruptions counter.
 */
namespace Vantor.Engine;

/// <summary>One run of a timeline: the behaviours of all its tracks and clips.</summary>
public sealed class TimelineGraph
{
    static readonly TrackInput[] none = [];

    readonly List<(TrackBehaviour Mixer, TrackInput[] Inputs)> tracks = [];
    readonly Timeline timeline;
    bool isPlaying;
    int interruptions;

    enum Moment { Play, Frame, Pause, Stop }

    internal TimelineGraph(TimelinePlayer player, Timeline timeline)
    {
        (Player, this.timeline) = (player, timeline);
        // A track may prepare its clips before they make their behaviours.
        foreach (var track in timeline.Tracks)
        {
            var mixer = track.CreateTrackMixer(this, player.SceneObject, track.Clips.Count);
            var inputs = new List<TrackInput>();
            // Clips without an asset get no input, so an index into the inputs need not match one
            // into track.Clips.
            foreach (var entry in track.Clips)
                if (entry.Asset != null)
                    inputs.Add(new TrackInput(entry, entry.Asset.CreatePlayable(this, player.SceneObject)));
            tracks.Add((mixer, [.. inputs]));
        }
    }

    public TimelinePlayer Player { get; }

    /// <summary>The minimum speed of this run, as a fraction of real time, for when the game's time is slower.</summary>
    public float LeastSpeed { get; set; }

    /// <summary>Resolves a clip's reference to the scene: by name among the player's references, or by path below the player's object.</summary>
    public T? Resolve<T>(string name) where T : class
    {
        // A living reference under this name settles the result: if it neither is a T nor has one,
        // null is returned and the path is not tried.
        if (Player.References.TryGetValue(name, out var known) && known != null)
            return known as T ?? (known is SceneObject target ? target.Get<T>() : null);
        var place = name.Length == 0 ? null : Player.Transform.Find(name);
        return place == null ? null : place as T ?? place.SceneObject as T ?? place.SceneObject.Get<T>();
    }

    internal void Play()
    {
        if (isPlaying)
            return;
        isPlaying = true;
        foreach (var (mixer, _) in tracks)
            Tell(mixer, Moment.Play);
    }

    internal void Evaluate(float time)
    {
        int before = interruptions;
        foreach (var (mixer, inputs) in tracks)
        {
            for (int i = 0; i < inputs.Length; i++)
            {
                var input = inputs[i];
                input.Weight = WeightOf(inputs, i, time);
                // The start is inclusive and the end exclusive, so of two adjoining clips only the
                // later runs at the shared moment. This is why TimelinePlayer holds its last
                // moment just below the end.
                bool runs = time >= input.Entry.Start && time < input.Entry.End, ran = input.IsPlaying;
                // Stored before the callback, so that a Pause from within OnBehaviourPlay finds
                // this clip running and pauses it too.
                input.IsPlaying = runs;
                if (runs != ran)
                    Tell(input.Behaviour, runs ? Moment.Play : Moment.Pause);
                if (runs && interruptions == before)
                    Tell(input.Behaviour, Moment.Frame, new TrackFrame(time - input.Entry.Start, input.Entry.Duration, input.Weight, none));
                // A behaviour may pause or stop the timeline, in which case the others are already paused.
                if (interruptions != before)
                    return;
            }
            // The mixer comes after its clips, because it reads the weights that were just set on
            // the inputs.
            Tell(mixer, Moment.Frame, new TrackFrame(time, timeline.Duration, 1, inputs));
            if (interruptions != before)
                return;
        }
    }

    internal void Pause()
    {
        // Counted even when the graph is not playing, since Evaluate also works without Play and
        // must still notice the interruption.
        interruptions++;
        if (!isPlaying)
            return;
        // Cleared before the callbacks, so that a nested Pause returns early instead of telling
        // the behaviours twice.
        isPlaying = false;
        foreach (var (mixer, inputs) in tracks)
        {
            foreach (var input in inputs)
            {
                bool ran = input.IsPlaying;
                input.IsPlaying = false;
                if (ran)
                    Tell(input.Behaviour, Moment.Pause);
            }
            Tell(mixer, Moment.Pause);
        }
    }

    internal void Stop()
    {
        Pause();
        foreach (var (mixer, inputs) in tracks)
        {
            foreach (var input in inputs)
                Tell(input.Behaviour, Moment.Stop);
            Tell(mixer, Moment.Stop);
        }
    }

    /// <summary>A behaviour that fails stops neither the others nor the timeline.</summary>
    void Tell(TrackBehaviour behaviour, Moment moment, in TrackFrame frame = default)
    {
        try
        {
            switch (moment)
            {
                case Moment.Play: behaviour.OnBehaviourPlay(this); break;
                case Moment.Frame: behaviour.ProcessFrame(frame); break;
                case Moment.Pause: behaviour.OnPause(this); break;
                case Moment.Stop: behaviour.OnGraphStop(this); break;
            }
        }
        catch (Exception e) { EngineLog.Exception(e, Player); }
    }

    /// <summary>
    /// Overlapping clips cross-fade over their overlap. With clips from 0 to 3 and from 2 to 5, the
    /// overlap is 1, so at 2.5 the first has (3 - 2.5) / 1 = 0.5 and the second (2.5 - 2) / 1 =
    /// 0.5.
    /// </summary>
    static float WeightOf(TrackInput[] inputs, int index, float time)
    {
        var entry = inputs[index].Entry;
        if (time < entry.Start || time >= entry.End)
            return 0;
        float blendIn = entry.BlendIn, blendOut = entry.BlendOut;
        foreach (var other in inputs)
        {
            if (ReferenceEquals(other.Entry, entry))
                continue;
            // A clip that began earlier or together and still runs lengthens the blend in; one
            // that begins later within this clip lengthens the blend out. The clip's own blend
            // times are the minimum.
            if (other.Entry.Start <= entry.Start && other.Entry.End > entry.Start)
                blendIn = Math.Max(blendIn, other.Entry.End - entry.Start);
            else if (other.Entry.Start > entry.Start && other.Entry.Start < entry.End)
                blendOut = Math.Max(blendOut, entry.End - other.Entry.Start);
        }
        float weight = 1;
        if (blendIn > 0)
            weight = Math.Min(weight, (time - entry.Start) / blendIn);
        // The smaller ramp wins, so a clip whose two blends meet never reaches full weight.
        if (blendOut > 0)
            weight = Math.Min(weight, (entry.End - time) / blendOut);
        return weight;
    }
}
