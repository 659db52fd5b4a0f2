namespace Vantor.SDK;

/// <summary>
/// Shows one of several looks made by designers. Before each switch, the default state undoes the changes of all modes, so that
/// nothing of the old look remains.
/// </summary>
public partial class ModeSwitcher : SceneComponent
{
    /// <summary>Called after every write of <see cref="Mode"/>.</summary>
    public Action<int> OnSetMode;

    [Stored, Description("the index of the mode in which it begins")] int mode;
    [Description("the modes with their changes; usually written as `modes`")] public ObjectArray[] ModeObjects = [];
    [Stored, Description("the changes that undo all modes; it is computed when the template is loaded")] ObjectArray DefaultState = new();

    public int Count => ModeObjects.Length;

    /// <summary>The current mode. Setting the same mode again applies only the changes that always update; see <see cref="ResetMode"/>.</summary>
    public int Mode
    {
        get => mode;
        set
        {
            var isSoft = value == mode;
            mode = value;
            Refresh(isSoft);
            OnSetMode?.Invoke(value);
        }
    }

    /// <summary>False when no mode has that name; then nothing changes.</summary>
    public bool SetMode(string _modeName)
    {
        var index = ModeIndex(_modeName);
        if (index < 0)
            return false;
        Mode = index;
        return true;
    }

    /// <summary>The first mode of that name, or -1.</summary>
    public int ModeIndex(string _modeName) => Array.FindIndex(ModeObjects, mode => mode.ModeName == _modeName);

    /// <summary>Applies the current mode again, either completely or only the changes that always update.</summary>
    public void Refresh(bool _isSoft)
    {
        if (ModeObjects.IsInRange(mode))
        {
            DefaultState.ApplyData(_isSoft, true);
            ModeObjects[mode].ApplyData(_isSoft, false);
        }
        else if (!SceneObject.IsStandIn)
            EngineLog.Warning($"Mode {mode} is not specified.", this);
    }

    /// <summary>Makes the next write of <see cref="Mode"/> count as a change.</summary>
    public void ResetMode() => mode = -1;

    /// <summary>A mode and its changes.</summary>
    public class ObjectArray
    {
        public string ModeName = "";
        public ISwitchData[] Data = [];

        /// <summary>The first entry is applied last, so it wins.</summary>
        public void ApplyData(bool _isSoft, bool _isDefault)
        {
            for (var i = Data.Length - 1; i >= 0; i--)
                if (Data[i] != null && (!_isSoft || Data[i].AlwaysUpdate))
                    Data[i].Apply(_isDefault);
        }
    }
}
