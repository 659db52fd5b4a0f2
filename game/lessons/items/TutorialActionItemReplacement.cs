namespace Vantor.Game;

/// <summary>Retires items, for example those of a season that has ended.</summary>
public class TutorialActionItemReplacement : TutorialAction
{
    public ItemReplacement[] itemReplacements = [];

    protected override void Begin()
    {
        for (var i = itemReplacements.Length - 1; i >= 0; i--)
            itemReplacements[i].Replace();
        Complete();
    }
}
