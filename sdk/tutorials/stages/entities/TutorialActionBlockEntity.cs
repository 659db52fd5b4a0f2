namespace Vantor.SDK;

/// <summary>Blocks or unblocks taps on the entity targets, against most other reasons, until the root stops.</summary>
public class TutorialActionBlockEntity : TutorialAction
{
    public enum Mode
    {
        Block = 0,
        Unblock = 1,

        /// <summary>Takes back what the root has said about them.</summary>
        Clear = 2,
    }

    const byte Priority = 25;

    public Mode BlockMode;

    protected override void Begin()
    {
        ClickableOverrides.Set(this, BlockMode == Mode.Clear ? null : BlockMode == Mode.Unblock, Priority);
        Complete();
    }
}
