namespace Vantor.Game;

/// <summary>The base of the stages that wait for the wish of a character among the targets. They complete when there is none to wait for.</summary>
public abstract class TutorialConditionNPC : TutorialCondition
{
    protected readonly List<EntityNPC> characters = [];

    protected abstract void Subscribe();

    protected abstract void Unsubscribe();

    protected override void Begin()
    {
        characters.AddRange(GetTargets<EntityNPC>());
        if (characters.Count == 0)
        {
            EngineLog.Error(Targets.Count == 0 ? "No targets selected. Can't select a quest" : "No customers selected! Aborting!", this);
            Complete();
            return;
        }
        EntityNPC.OnNPCDestroy += CharacterLeft;
        Subscribe();
    }

    protected override void End()
    {
        EntityNPC.OnNPCDestroy -= CharacterLeft;
        Unsubscribe();
        characters.Clear();
    }

    void CharacterLeft(EntityNPC left)
    {
        if (characters.TrueForAll(character => character.IsDestroyed || character == left))
            Complete();
    }
}
