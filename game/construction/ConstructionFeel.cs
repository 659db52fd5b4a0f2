namespace Vantor.Game;

/// <summary>Plays the sounds and effects at the start and the end of building and repairing.</summary>
public sealed class ConstructionFeel : SceneComponent
{
    [Stored, Sound, Description("the sound when construction starts")] string start = "hammer";
    [Stored, Sound, Description("the sound when construction ends")] string finish = "build-finished";

    [Stored, Description("names in content/effects")]
    string dust = "Puff", celebration = "Confetti";

    protected override void WhenEnabled()
    {
        ComponentRepairable.OnRepairStart += OnRepairStart;
        ComponentRepairable.OnRepaired += Celebrate;
        CCRepairableController.OnRepairStart += StartWork;
        CCRepairableController.OnRepairComplete += Celebrate;
        EntityBuildingController.OnStartBuild += OnStartBuild;
        EntityBuildingController.OnComplete += OnBuilt;
        EntityBuilder.OnGlobalUnpack += Celebrate;
    }

    protected override void WhenDisabled()
    {
        ComponentRepairable.OnRepairStart -= OnRepairStart;
        ComponentRepairable.OnRepaired -= Celebrate;
        CCRepairableController.OnRepairStart -= StartWork;
        CCRepairableController.OnRepairComplete -= Celebrate;
        EntityBuildingController.OnStartBuild -= OnStartBuild;
        EntityBuildingController.OnComplete -= OnBuilt;
        EntityBuilder.OnGlobalUnpack -= Celebrate;
    }

    // Loading raises some of these events too, before the entity has a view.
    static bool IsShown(EntityBase entity) => entity.ViewObject != null && !entity.IsInitializing;

    /// <summary>An effect in the middle of the footprint would be hidden by the building.</summary>
    static Vector3 Front(EntityBase entity) => entity.Position + entity.Size * new Vector3(-0.3f, 0.2f, -0.3f);

    void OnRepairStart(EntityBase entity, long finishTime) => StartWork(entity);

    void OnStartBuild(EntityBase entity)
    {
        if (entity.HasCustomComponent<CCBuildingData>())
            StartWork(entity);
    }

    void OnBuilt(EntityBase entity)
    {
        if (entity.HasCustomComponent<CCBuildingData>())
            Celebrate(entity);
    }

    void StartWork(EntityBase entity)
    {
        if (!IsShown(entity))
            return;
        Sound.Play(start, entity.Position);
        Effects.Play(Front(entity), dust);
    }

    void Celebrate(EntityBase entity)
    {
        if (!IsShown(entity))
            return;
        // The second half of a double tap on the tent does not also open the building's window.
        PressGuard.MarkOpened();
        Sound.Play(finish, entity.Position);
        Effects.Play(Front(entity), dust);
        Effects.Play(Front(entity) + new Vector3(0, entity.Size.Y * 0.6f, 0), celebration);
        // What is new may stand half under the buttons.
        GameCamera.Instance.ShowWhole(entity, CoversMap.IsOver(entity) ? CoversMap.FindMargins() : default);
    }
}
