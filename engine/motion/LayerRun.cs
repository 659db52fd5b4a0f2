namespace Vantor.Engine;

/// <summary>The run-time state of one animator layer: the current state, its time, and the next state.</summary>
sealed class LayerRun(Animator animator, AnimLayer layer)
{
    const int MostStepsInOne = 8;

    readonly Pose pose = new(animator.SceneObject);
    AnimState? current, next;
    // The clip times in seconds of the current state and of the state that is fading in.
    double time, nextTime;
    float fadeTime, fadeLength;
    bool writeAll = true;

    public AnimLayer Layer => layer;
    public bool IsFading => next != null;
    public AnimatorState Current => Describe(current, time);
    public AnimatorState Next => Describe(next, nextTime);

    /// <summary>The state that runs or is about to.</summary>
    AnimState? Newest => next ?? current;

    public void Start() => Enter(layer.States.Count > 0 ? layer.States[0] : null, 0);

    /// <summary>Without a time, a running state just goes on.</summary>
    public void Play(AnimState state, float? seconds)
    {
        if (seconds == null && Newest == state)
            return;
        Enter(state, seconds ?? 0);
    }

    public void CrossFade(AnimState state, float seconds)
    {
        if (seconds <= 0 || current == null)
        {
            Enter(state, 0);
            return;
        }
        pose.Hold(state.Clip);
        animator.IsSteady = false;
        if (next != null)
            (current, time) = (next, nextTime);
        (next, nextTime, fadeTime, fadeLength, writeAll) = (state, 0, 0, seconds, true);
    }

    /// <summary>Restores the values that the object has without animation.</summary>
    public void Rest() => pose.Rest();

    public void Step(float delta)
    {
        if (current == null)
            return;
        // A state may transition immediately. The limit stops a cycle of such transitions.
        for (int i = 0; i < MostStepsInOne && FindWay() is { } way; i++)
            CrossFade(way.To, way.To.Fade);

        if (next != null)
        {
            fadeTime += delta;
            time += delta * current!.Speed;
        }
        ref double running = ref next != null ? ref nextTime : ref time;
        var state = Newest!;
        double before = running;
        running = state.TimeBy >= 0 ? animator.Values[state.TimeBy] * state.Length : running + delta * state.Speed;
        double after = running;
        if (next != null && fadeTime >= fadeLength)
            (current, time, next) = (next, nextTime, null);
        if (animator.IsSteady && !IsSteady(state, before))
            animator.IsSteady = false;
        Show();
        AnimCalls.Between(animator.SceneObject, state.Clip, before, after);
    }

    void Enter(AnimState? state, float seconds) => (current, time, next, writeAll, animator.IsSteady) = (state, seconds, null, true, false);

    /// <summary>A state is steady when it was past its end and took no transition, and has no events to come.</summary>
    bool IsSteady(AnimState state, double timeBefore) => next == null && timeBefore >= state.Length && state.Clip is not { Loop: true, Events.Length: > 0 };

    AnimTransition? FindWay()
    {
        var state = Newest!;
        bool ended = (next != null ? nextTime : time) >= state.Length;
        var parameters = animator.Controller!.Parameters;
        foreach (var way in layer.Any)
            if ((way.To != state || way.Restarts(parameters)) && way.Take(parameters, animator.Values, ended))
                return way;
        foreach (var way in state.Ways)
            if (way.Take(parameters, animator.Values, ended))
                return way;
        return null;
    }

    void Show()
    {
        var state = Newest!;
        double at = next != null ? nextTime : time;
        if (state.Clip is { Loop: true } clip && state.TimeBy < 0)
            at %= clip.Length;
        pose.Sample(state.Clip, (float)at);
        if (next != null)
            pose.Fade(fadeTime / fadeLength);
        pose.Write(writeAll);
        writeAll = false;
    }

    static AnimatorState Describe(AnimState? state, double time)
    {
        if (state?.Clip is not { } clip)
            return new AnimatorState(state?.Hash ?? 0, 0, state == null ? 0 : 1);
        return new AnimatorState(state.Hash, clip.Length / Math.Max(Math.Abs(state.Speed), 1e-6f), (float)(time / clip.Length));
    }
}
