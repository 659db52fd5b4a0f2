namespace Vantor.SDK;

/// <summary>A list of an achievement's stages. An empty one never completes, unless it is told to.</summary>
public class AchievementLinear : TutorialPrefab
{
    public bool IsContinueOnEmpty { get; set; }

    protected override bool ContinueOnEmpty() => IsContinueOnEmpty;
}
