namespace Vantor.Game;

/// <summary>Remembers the last few sales until they are taken back or pushed out.</summary>
public class UndoDropController : UndoDropControllerBase
{
    [Stored, Description("how many steps can be undone")] int bufferSize = 1;

    protected override int Capacity => bufferSize;
}
