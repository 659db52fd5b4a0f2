namespace Vantor.Game;

/// <summary>The piece waits for a tap.</summary>
public class WaitClick : NextState
{
    public override void OnTap() => GoToNext();
}
