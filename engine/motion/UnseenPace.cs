namespace Vantor.Engine;

/// <summary>Lets an endless motion that nobody sees skip most frames and catch up in one step.</summary>
struct UnseenPace
{
    const int Interval = 16;

    float owed;

    /// <summary>Returns false if this frame is skipped. Otherwise it adds the skipped time to the frame's seconds.</summary>
    /// <param name="owner">Its id spreads the steps of many motions over the frames.</param>
    public bool TryStep(EngineObject owner, bool isUnseen, ref float seconds)
    {
        owed += seconds;
        if (isUnseen && (FrameTime.Count + owner.InstanceId) % Interval != 0)
            return false;
        (seconds, owed) = (owed, 0);
        return true;
    }
}
