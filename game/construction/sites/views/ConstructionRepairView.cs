/*
 * Keeps the picture of a construction look in step with the state of a
 * ConstructionSiteStateController. Init has to come first: it draws the current state and then
 * listens for changes, which pass through OnStateChanged to SetStateIcon.
 */
namespace Vantor.Game;

/// <summary>The look of an unfinished building: a picture for each state.</summary>
public class ConstructionRepairView : SceneComponent, IViewModel
{
    [Stored, Description("for states without a picture")]
    Sprite defaultSprite;

    [Stored, MayBeLeftOut] SpritePainter renderer;

    ViewSettings settings;
    ConstructionSiteStateController controller;

    public BDSprite MainSprite { get; } = new();
    public BDEnum<ConstructionState> State { get; } = new();

    public void Init(ConstructionSiteStateController controller, ViewSettings settings)
    {
        (this.controller, this.settings) = (controller, settings);
        OnStateChanged();
        controller.State.OnChanged += OnStateChanged;
    }

    public void Deinit()
    {
        // The controller is null if Init never ran. RequestDestroy leads here twice, once directly
        // and once through WhenDestroyed, and removing an absent handler does nothing.
        if (controller != null)
            controller.State.OnChanged -= OnStateChanged;
    }

    public void RequestDestroy()
    {
        Deinit();
        Destroy(SceneObject);
    }

    protected override void WhenDestroyed() => Deinit();

    void OnStateChanged()
    {
        State.Value = controller.State.Value;
        // Normal leaves the last picture in place.
        if (State.Value != ConstructionState.Normal)
            SetStateIcon(State.Value);
    }

    void SetStateIcon(ConstructionState state)
    {
        var entry = settings.Find(state);
        // A state set to UseBroken borrows the icon of the Broken entry. A missing entry, or
        // UseNormal, gives null and so ends at defaultSprite.
        var icon = entry?.SelectedMode switch
        {
            StateSettings.Mode.Custom => entry.Icon,
            StateSettings.Mode.UseBroken => settings.Find(ConstructionState.Broken)?.Icon,
            _ => null,
        };
        MainSprite.Value = icon != null ? icon : defaultSprite;
        renderer.Sprite = MainSprite.Value;
    }
}
