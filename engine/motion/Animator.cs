namespace Vantor.Engine;

/// <summary>Animates its object and its subtree with the states of a controller. Without a controller it does nothing.</summary>
public sealed class Animator : SceneComponent, IMoving
{
    static readonly MotionList<Animator> moving = new(10);

    [Description("a factor; 0 pauses it")]
    public float Speed = 1;
    [Description("keeps running while the game's time is stopped, as windows do")]
    public bool RealTime;
    [Description("after it is disabled and enabled again, it continues instead of restarting")]
    public bool KeepStateWhenOff;
    [Description("while this painter or group is out of view, a state that loops or has ended advances only a few times a second")]
    public DrawUnit? RestsWithout;

    [Description("changes so many times a second, together with others of that rate, and not in each frame; for large things that move slowly")]
    public float Rate;

    readonly List<LayerRun> layers = [];

    /// <summary>When the controller is replaced, the animator starts in the first state of the new one.</summary>
    [field: Stored]
    public AnimController? Controller
    {
        get;
        set
        {
            if (ReferenceEquals(field, value))
                return;
            WriteDefaults();
            layers.Clear();
            field = value;
            values = null;
            if (IsActiveAndEnabled)
                Begin();
        }
    }

    bool IMoving.IsListed { get; set; }

    float[]? values;
    bool hasBegunEarly;
    UnseenPace pace;
    float waited;

    /// <summary>True while only a parameter or a call can make something happen.</summary>
    internal bool IsSteady { get; set; }

    /// <summary>The values of the parameters, in their order.</summary>
    internal float[] Values => values ??= Array.ConvertAll(Controller == null ? [] : Controller.Parameters, static one => one.Start);

    /// <summary>Whether it has loaded its controller, which happens when it is first enabled.</summary>
    public bool IsInitialized => layers.Count > 0;

    /// <summary>The number of layers of its controller.</summary>
    public int LayerCount => Controller == null ? 0 : Controller.Layers.Count;

    public IReadOnlyList<AnimParameter> Parameters => Controller == null ? [] : Controller.Parameters;

    public void SetBool(string name, bool value) => SetBool(Maths.Hash(name), value);
    public void SetBool(int hash, bool value) => Set(hash, value ? 1 : 0);
    public bool GetBool(string name) => GetBool(Maths.Hash(name));
    public bool GetBool(int hash) => Get(hash) != 0;
    public void SetFloat(string name, float value) => SetFloat(Maths.Hash(name), value);
    public void SetFloat(int hash, float value) => Set(hash, value);
    public float GetFloat(string name) => Get(Maths.Hash(name));
    public void SetInt(string name, int value) => SetInt(Maths.Hash(name), value);
    public void SetInt(int hash, int value) => Set(hash, value);

    /// <summary>Sets a trigger. It stays set until a transition uses it.</summary>
    public void SetTrigger(string name) => SetTrigger(Maths.Hash(name));
    public void SetTrigger(int hash) => Set(hash, 1);
    public void ResetTrigger(string name) => ResetTrigger(Maths.Hash(name));
    public void ResetTrigger(int hash) => Set(hash, 0);

    public bool HasState(int layer, int hash) =>
        Controller != null && layer >= 0 && layer < Controller.Layers.Count && Controller.Layers[layer].Find(hash) != null;

    /// <summary>Switches to a state at once. The running state is restarted only if a time is given, from 0 (its start) to 1 (its end).</summary>
    /// <param name="layer">With -1, the first layer that has the state.</param>
    public void Play(string state, int layer = -1, float? normalizedTime = null) => Play(Maths.Hash(state), layer, normalizedTime);

    public void Play(int hash, int layer = -1, float? normalizedTime = null)
    {
        if (Find(hash, layer) is var (run, state))
            run.Play(state, normalizedTime * (state.Length));
    }

    /// <summary>Goes to a state at a time in seconds.</summary>
    public void PlayAt(int hash, int layer, float seconds)
    {
        if (Find(hash, layer) is var (run, state))
            run.Play(state, seconds);
    }

    /// <summary>Cross-fades to a state over some seconds.</summary>
    public void CrossFade(string state, float seconds, int layer = -1) => CrossFade(Maths.Hash(state), seconds, layer);

    public void CrossFade(int hash, float seconds, int layer = -1)
    {
        if (Find(hash, layer) is var (run, state))
            run.CrossFade(state, seconds);
    }

    public AnimatorState Current(int layer = 0) => layer < layers.Count ? layers[layer].Current : default;

    /// <summary>Returns the state that is fading in. Its length is 0 if there is none.</summary>
    public AnimatorState Next(int layer = 0) => layer < layers.Count ? layers[layer].Next : default;

    public bool InTransition(int layer = 0) => layer < layers.Count && layers[layer].IsFading;

    /// <summary>Advances the animator by some seconds now. Passing 0 applies new parameters and shows the pose.</summary>
    public void Advance(float seconds)
    {
        if (!IsInitialized)
            Begin();
        for (int i = 0; i < layers.Count; i++)
            layers[i].Step(seconds);
    }

    /// <summary>Resets everything that its clips animate to its unanimated value.</summary>
    public void WriteDefaults()
    {
        foreach (var layer in layers)
            layer.Rest();
    }

    protected override void WhenEnabled()
    {
        if (hasBegunEarly)
            hasBegunEarly = false;
        else if (!IsInitialized || !KeepStateWhenOff)
            Begin();
        else
            moving.Add(this);
    }

    protected override void WhenDisabled()
    {
        if (KeepStateWhenOff)
            return;
        // A deactivated object returns to the values of its template. If only this component is disabled, the pose stays.
        if (!SceneObject.ActiveInTree)
            WriteDefaults();
        values = null;
    }

    bool IMoving.Step()
    {
        float delta = (RealTime ? FrameTime.RealDelta : FrameTime.Delta) * Speed;
        if (Rate > 0)
        {
            waited += delta;
            if ((long)(FrameTime.ExactRealNow * Rate) == (long)((FrameTime.ExactRealNow - FrameTime.RealDelta) * Rate))
                return true;
            (delta, waited) = (waited, 0);
        }
        // Skipped time belongs to the steady state, not to one that follows it.
        if (!IsSteady)
            pace = default;
        if (!pace.TryStep(this, IsSteady && IsOn && !RestsWithout!.IsVisible, ref delta))
            return true;
        if (!IsActiveAndEnabled || layers.Count == 0)
            return false;
        IsSteady = RestsWithout != null;
        for (int i = 0; i < layers.Count; i++)
            layers[i].Step(delta);
        return true;
    }

    void Begin()
    {
        if (Controller == null)
            return;
        if (layers.Count == 0)
            foreach (var layer in Controller.Layers)
                layers.Add(new LayerRun(this, layer));
        foreach (var layer in layers)
            layer.Start();
        moving.Add(this);
    }

    float Get(int hash) => Index(hash) is >= 0 and var index ? Values[index] : 0;

    void Set(int hash, float value)
    {
        if (Index(hash) is not (>= 0 and var index) || Values[index] == value)
            return;
        Values[index] = value;
        IsSteady = false;
    }

    int Index(int hash)
    {
        for (int i = 0; Controller != null && i < Controller.Parameters.Length; i++)
            if (Controller.Parameters[i].Hash == hash)
                return i;
        return -1;
    }

    (LayerRun, AnimState)? Find(int hash, int layer)
    {
        // A component that is switched on before this one, such as one of its parent, may already choose the state.
        if (!IsOn && !hasBegunEarly && IsActiveAndEnabled && Controller != null && (!IsInitialized || !KeepStateWhenOff))
        {
            hasBegunEarly = true;
            Begin();
        }
        for (int i = Math.Max(layer, 0); i < (layer < 0 ? layers.Count : Math.Min(layer + 1, layers.Count)); i++)
            if (layers[i].Layer.Find(hash) is { } state)
                return (layers[i], state);
        return null;
    }
}
