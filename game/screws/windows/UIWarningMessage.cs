namespace Vantor.Game;

/// <summary>The message that no move is left.</summary>
public class UIWarningMessage : SceneComponent
{
    const float CheckSeconds = 0.3f;

    [Stored, Description("they hide the message when they are played backward")] TweenBase[] hiders = [];

    bool isHiding;

    public bool isSomeActive => Array.Exists(hiders, static hider => hider.Enabled);

    public void ShowMessage()
    {
        if (SceneObject.ActiveSelf)
            return;
        SceneObject.SetActive(true);
        foreach (var hider in hiders)
        {
            hider.ResetToBeginning();
            hider.PlayForward();
        }
    }

    public void HideMessage()
    {
        if (!SceneObject.ActiveInTree || isHiding || isSomeActive)
            return;
        isHiding = true;
        foreach (var hider in hiders)
            hider.PlayReverse();
        StartCoroutine(HideWhenDone());
    }

    public void HideImmediate()
    {
        isHiding = false;
        SceneObject.SetActive(false);
    }

    IEnumerator HideWhenDone()
    {
        do
            yield return Yield.Seconds(CheckSeconds);
        while (isSomeActive);
        HideImmediate();
    }
}
