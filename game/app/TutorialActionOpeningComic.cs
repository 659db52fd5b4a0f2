namespace Vantor.Game;

/// <summary>Shows the picture story with which a new game begins. Tests, scripts and measurements begin without it unless they ask for it.</summary>
public class TutorialActionOpeningComic : TutorialActionComics
{
    /// <summary>The program sets this when a person plays.</summary>
    public static bool IsWanted { get; set; }

    protected override void Begin()
    {
        if (IsWanted)
            base.Begin();
        else
            Complete();
    }
}
