namespace Vantor.Engine;

/// <summary>One run of a timeline: the behaviours of all its tracks and clips.</summary>
public sealed class TimelineGraph
{
    static readonly TrackInput[] none = [];

    readonly List<(TrackBehaviour Mixer, TrackInput[] Inputs)> tracks = [];
    readonly Timeline timeline;
    bool isPlaying;

    internal TimelineGraph(TimelinePlayer player, Timeline timeline)
    {
        (Player, this.timeline) = (player, timeline);
        // A track may prepare its clips before they make their behaviours.
        foreach (var track in timeline.Tracks)
        {
            var mixer = track.CreateTrackMixer(this, player.SceneObject, track.Clips.Count);
            var inputs = new List<TrackInput>();
            foreach (var entry in track.Clips)
                if (entry.Asset != null) inputs.Add(new TrackInput(entry, entry.Asset.CreatePlayable(this, player.SceneObject)));
            tracks.Add((mixer, [.. inputs]));
        }
    }

    public TimelinePlayer Player { get; }

    /// <summary>What a clip refers to in the scene: by its name among the player's references, or by its path below the player's object.</summary>
    public T? Resolve<T>(string name) where T : class
    {
        if (Player.References.TryGetValue(name, out var known) && known != null)
            return known as T ?? (known is SceneObject target ? target.Get<T>() : null);
        var place = name.Length == 0 ? null : Player.Transform.Find(name);
        return place == null ? null : place as T ?? place.SceneObject as T ?? place.SceneObject.Get<T>();
    }

    internal void Play()
    {
        if (isPlaying) return;
        isPlaying = true;
        foreach (var (mixer, _) in tracks) mixer.OnBehaviourPlay(this);
    }

    internal void Evaluate(float time)
    {
        foreach (var (mixer, inputs) in tracks)
        {
            for (int i = 0; i < inputs.Length; i++)
            {
                var input = inputs[i];
                input.Weight = WeightOf(inputs, i, time);
                bool runs = time >= input.Entry.Start && time < input.Entry.End;
                if (runs && !input.IsPlaying) input.Behaviour.OnBehaviourPlay(this);
                else if (!runs && input.IsPlaying) input.Behaviour.OnPause(this);
                input.IsPlaying = runs;
                if (runs) input.Behaviour.ProcessFrame(new TrackFrame(time - input.Entry.Start, input.Entry.Duration, input.Weight, none));
            }
            mixer.ProcessFrame(new TrackFrame(time, timeline.Duration, 1, inputs));
        }
    }

    internal void Pause()
    {
        if (!isPlaying) return;
        isPlaying = false;
        foreach (var (mixer, inputs) in tracks)
        {
            foreach (var input in inputs)
            {
                if (input.IsPlaying) input.Behaviour.OnPause(this);
                input.IsPlaying = false;
            }
            mixer.OnPause(this);
        }
    }

    internal void Stop()
    {
        Pause();
        foreach (var (mixer, inputs) in tracks)
        {
            foreach (var input in inputs) input.Behaviour.OnGraphStop(this);
            mixer.OnGraphStop(this);
        }
    }

    static float WeightOf(TrackInput[] inputs, int index, float time)
    {
        var entry = inputs[index].Entry;
        if (time < entry.Start || time >= entry.End) return 0;
        float blendIn = entry.BlendIn, blendOut = entry.BlendOut;
        foreach (var other in inputs)
        {
            if (ReferenceEquals(other.Entry, entry)) continue;
            if (other.Entry.Start <= entry.Start && other.Entry.End > entry.Start) blendIn = Math.Max(blendIn, other.Entry.End - entry.Start);
            else if (other.Entry.Start > entry.Start && other.Entry.Start < entry.End) blendOut = Math.Max(blendOut, entry.End - other.Entry.Start);
        }
        float weight = 1;
        if (blendIn > 0) weight = Math.Min(weight, (time - entry.Start) / blendIn);
        if (blendOut > 0) weight = Math.Min(weight, (entry.End - time) / blendOut);
        return weight;
    }
}
