namespace Vantor.Game;

/// <summary>Keeps a curtain closed while the player goes from one scene to another. The start-up screen covers the first scene.</summary>
public class CurtainAwaiter : PlayerSceneManager.Awaiter
{
    [Stored] UniversalLoadingScreen curtain;

    public override IEnumerator BeforeSceneLoad()
    {
        if (PlayerSceneManager.ActiveSceneData == null)
            yield break;
        curtain.Show();
        // The curtain is drawn once before the long frames begin.
        yield return null;
    }

    public override IEnumerator AfterProfileLoad()
    {
        curtain.Hide();
        return null;
    }
}
