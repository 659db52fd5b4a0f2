namespace Vantor.SDK;

/// <summary>Runs a list of stages: a tutorial, a quest act, or a list nested in one of them.</summary>
public interface ITutorialStageController
{
    /// <summary>Makes this the owner of its stages, and links nested lists in turn.</summary>
    void RefreshLinks();

    List<ITutorialStage> GetStages();

    /// <summary>A weak tutorial lets the game save while it runs.</summary>
    bool IsWeak { get; set; }

    /// <summary>The controller at the top of the tree.</summary>
    ITutorialStageController Root { get; }

    /// <summary>The object that owns the target lists.</summary>
    EngineObject TargetsKey { get; }

    /// <summary>The entities that the stages are about right now.</summary>
    List<EntityBase> Targets { get; }

    /// <summary>The interface elements and other objects that the stages are about right now.</summary>
    List<SceneObject> UITargets { get; }

    List<Func<bool>> Conditions { get; }

    TutorialStage currentStage { get; }

    /// <summary>Ends the current stage and begins the given one.</summary>
    void StateChange(TutorialStage stage);

    /// <summary>Goes on after a stage has completed.</summary>
    void TryContinue();

    int GetCost();

    event Action<ITutorialStageController> OnStartEvent;
    event Action<ITutorialStageController> OnStopEvent;
}
