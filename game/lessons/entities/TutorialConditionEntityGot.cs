/*
 * Counts the player's matching entities when it begins and again after events that may change the
 * number, such as a creation or the start or end of building. Each check counts afresh, so it does
 * not matter which entity the event named, and null will do for the first check.
 */
namespace Vantor.Game;

/// <summary>Waits until the player owns enough entities of a type.</summary>
public class TutorialConditionEntityGot : TutorialCondition
{
    public EntityData Entity;
    public int Count = 1;

    [Description("those under a tent count too")]
    public bool IncludeNotComplete;

    protected override void Begin()
    {
        EntityBuilder.OnGlobalBuilt += SiteBuilt;
        EntityBase.OnEntityCreate += CheckSoon;
        EntityBuildingController.OnStartBuild += Check;
        EntityBuildingController.OnComplete += Check;
        Check(null);
    }

    protected override void End()
    {
        EntityBuilder.OnGlobalBuilt -= SiteBuilt;
        EntityBase.OnEntityCreate -= CheckSoon;
        EntityBuildingController.OnStartBuild -= Check;
        EntityBuildingController.OnComplete -= Check;
    }

    void SiteBuilt(EntityBase entity, bool isBuilt) => Check(entity);

    /// <summary>The shop marks a purchase as temporary only after it has created it.</summary>
    void CheckSoon(EntityBase entity) => this.CallTimeout(() => Check(entity));

    void Check(EntityBase changed)
    {
        // A check put off by CheckSoon can arrive after the stage has ended, so IsPlaying is
        // tested first.
        if (IsPlaying && PlayerEntities.Current.GetEntities(Counts).Count >= Count)
            Complete();
    }

    bool Counts(EntityBase entity) =>
        entity.EntityData == Entity && !entity.IsTemporary && (IncludeNotComplete || entity.isComplete);
}
