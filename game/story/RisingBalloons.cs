namespace Vantor.Game;

/// <summary>Lets a balloon rise from its object every few seconds.</summary>
public class RisingBalloons : SceneComponent
{
    const float SecondsInTheAir = 3;

    [Stored, Description("seconds between two balloons")]
    float shortestPause = 4, longestPause = 9;

    Coroutine routine;

    protected override void WhenEnabled() => this.StartCoroutine(Release(), ref routine);

    protected override void WhenDisabled() => this.StopCoroutine(ref routine);

    IEnumerator Release()
    {
        while (true)
        {
            yield return Yield.Seconds(Dice.Range(shortestPause, longestPause));
            var balloon = Bubbles.GetBubbleNode(Transform).GroupAdd(this).AddPrefab<BalloonBubble>();
            balloon.Reset();
            balloon.Remove(SecondsInTheAir);
        }
    }
}
