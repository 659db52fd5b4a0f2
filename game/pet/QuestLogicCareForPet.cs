namespace Vantor.Game;

/// <summary>The objective to fill all needs of a pet some times.</summary>
public class QuestLogicCareForPet : QuestLogicCounted
{
    public EntityData Pet;
    public int Count = 1;

    protected override int Goal => Count;

    EntityPet Target => PlayerEntities.Current.GetEntity(Pet) as EntityPet;

    public override void Show()
    {
        if (Target != null)
            GameCamera.Instance.ShowObject(OwnerActions, Target);
    }

    /// <summary>The care of the present round counts too, or the player would have to wait for the next day.</summary>
    protected override void OnStart()
    {
        if (Progress == 0 && Target is { ActiveState: not (null or MetricsState) })
            Advance();
        else
            base.OnStart();
    }

    protected override void Listen() => MetricsState.OnCompleted += OnCaredFor;

    protected override void StopListening() => MetricsState.OnCompleted -= OnCaredFor;

    protected override QuestActions.Objective GetObjectivesInfo() => new(this, customDescription.Localize(), customIcon, Progress, Count);

    void OnCaredFor(MetricsState state)
    {
        if (state.Owner.EntityData == Pet)
            Advance();
    }
}
