/*
 * Clears the entity list, the interface list or both, then announces the change once and
 * completes.
 */
namespace Vantor.SDK;

/// <summary>Empties the target lists.</summary>
public class TutorialActionClearTarget : TutorialAction
{
    public bool ClearEntities = true, ClearUIs = true;

    protected override void Begin()
    {
        if (ClearEntities)
            Targets.Clear();
        if (ClearUIs)
            UITargets.Clear();
        TargetsChanged();
        Complete();
    }
}
