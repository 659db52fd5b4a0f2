namespace Vantor.SDK;

/// <summary>
/// A target that can be found by name while it is enabled, for example by a tutorial. Its name does not change while it is
/// enabled.
/// </summary>
public class DynamicTarget : SceneComponent
{
    public static readonly List<DynamicTarget> Existing = [];

    static readonly Dictionary<string, List<DynamicTarget>> Links = [];

    public StringHashed Name = "testTarget";

    public static event Action<DynamicTarget> OnEnabled, OnDisabled;
    public event Action<DynamicTarget> OnThisEnabled, OnThisDisabled;

    /// <summary>Returns the enabled targets of that name, or null if there has never been one.</summary>
    public static List<DynamicTarget> Find(string _name) => Links.GetOrDefault(_name);

    protected override void WhenEnabled()
    {
        Existing.Add(this);
        Named().Add(this);
        OnEnabled?.Invoke(this);
        OnThisEnabled?.Invoke(this);
    }

    protected override void WhenDisabled()
    {
        Existing.Remove(this);
        Named().Remove(this);
        OnDisabled?.Invoke(this);
        OnThisDisabled?.Invoke(this);
    }

    List<DynamicTarget> Named() => Links.GetOrNew(Name.ToString());
}
