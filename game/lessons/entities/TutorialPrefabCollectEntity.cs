/*
 * OnBegin builds a loop of stages: an arrow and a line ask for a tap, then a second line and an
 * arrow from the interface ask for the swipe with the tool. The loop has no exit of its own. The
 * stage completes only through the handlers of EntityCollectable.OnCollected and
 * EntityBase.OnEntityDestroy, when they name a target.
 */
using Place = Vantor.Game.UITutorialInterface.TutorialPosition;

namespace Vantor.Game;

/// <summary>Guides the player to tap an obstacle or plant and drag a tool onto it. It starts again until a target is collected.</summary>
public class TutorialPrefabCollectEntity : TutorialPrefab
{
    [Description("the tool")]
    public ItemData DragItem;

    public StringLocale TextTap;
    [Description("the line that asks for the swipe")] public StringLocale TextSwap;

    [Description("where TextTap is shown")]
    public Place TextPosition = Place.OverHead;

    public EntityData SpeakerObject;

    protected override void OnBegin()
    {
        if (GetTarget<EntityCollectable>() == null)
        {
            GiveUp("it has nothing to collect");
            return;
        }
        EntityCollectable.OnCollected += Collected;
        EntityBase.OnEntityDestroy += EntityDestroyed;
        var start = AddStage<TutorialActionArrow>().Set(TutorialActionArrow.Mode.FirstEntity, Vector3.UnitY);
        this.AddDialog(TextTap, true, TextPosition, true, SpeakerObject);
        AddStage<TutorialStageClickEntity>();
        this.AddDialog(TextSwap, true, Place.TopRight, true, SpeakerObject);
        AddStage<TutorialActionSelectReceipe>().Data = DragItem;
        AddStage<TutorialActionArrow>().Set(TutorialActionArrow.Mode.UI2Entity);
        AddStage<TutorialConditionNoWindows>();
        // Reached once no window is open. If nothing has been collected by then, the player is
        // guided from the tap again.
        AddStage<TutorialActionGoTo>().Target = start;
    }

    protected override void OnEnd()
    {
        EntityCollectable.OnCollected -= Collected;
        EntityBase.OnEntityDestroy -= EntityDestroyed;
        // The loop can be cut off at any stage, so an arrow or a line may still be showing.
        this.HideGuidance();
    }

    void Collected(EntityBase entity)
    {
        if (Targets.Contains(entity))
            Complete();
    }

    void EntityDestroyed(EntityBase entity, bool isClearing)
    {
        // A destroyed target can no longer be collected, so it counts as collected. Entities that
        // are merely cleared away do not.
        if (!isClearing)
            Collected(entity);
    }
}
