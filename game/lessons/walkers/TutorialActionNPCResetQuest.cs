namespace Vantor.Game;

/// <summary>Makes the characters among the targets give up their wish and take a new one.</summary>
public class TutorialActionNPCResetQuest : TutorialAction
{
    protected override void Begin()
    {
        foreach (var character in GetTargets<EntityNPC>().ToList())
            character.GiveQuest(null);
        Complete();
    }
}
