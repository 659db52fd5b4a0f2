namespace Vantor.SDK;

/// <summary>The frame rate, which is either chosen by the player or derived from the machine's measured speed.</summary>
public partial class GameCamera
{
    const string FrameRateKey = "fps";

    [Stored, Description("frames a second; below 1 the machine decides")]
    int targetFPS = -1;

    [Stored, Description("the frame rates that the machine may choose from")]
    int FPS_Max = 60, FPS_Mid = 45, FPS_Min = 30;

    Coroutine fpsRoutine;

    public bool IsFPSDynamic => targetFPS < 1;

    /// <summary>The choice is saved for later runs.</summary>
    public int TargetFPS
    {
        get => targetFPS;
        set
        {
            targetFPS = value;
            PlayerPrefs.SetInt(FrameRateKey, value);
            FrameTime.MayRest = IsFPSDynamic;
            if (IsFPSDynamic)
            {
                SetFPSAuto();
                return;
            }
            FrameTime.TargetRate = value;
            this.StopCoroutine(ref fpsRoutine);
        }
    }

    public void SetFPSAuto() => this.StartCoroutine(SetFPSRoutine(), ref fpsRoutine);

    public void DynamicFPSInit() => TargetFPS = PlayerPrefs.GetInt(FrameRateKey, targetFPS);

    /// <summary>Runs the game as fast as possible for a while, and then selects a frame rate that it can sustain.</summary>
    IEnumerator SetFPSRoutine()
    {
        yield return Yield.Seconds(10);
        FrameTime.TargetRate = FPS_Max;
        var fps = FPS_Mid;
        for (float time = 0; time < 1; time += FrameTime.Delta * 0.1f)
        {
            while (FrameTime.IsResting)
                yield return null;
            var measured = Maths.ToInt(1 / FrameTime.SmoothDelta);
            if (measured < fps && fps > FPS_Min)
                fps--;
            else if (measured > fps && fps < FPS_Max)
                fps++;
            yield return null;
        }
        var (goal, finalFPS, targetDiff) = (fps - 5, FPS_Min, int.MaxValue);
        CheckFPS(FPS_Min);
        CheckFPS(FPS_Max);
        CheckFPS(FPS_Mid);
        FrameTime.TargetRate = Math.Clamp(finalFPS, FPS_Min, FPS_Max);
        fpsRoutine = null;

        void CheckFPS(int rate)
        {
            if (Math.Abs(rate - goal) <= targetDiff)
                (finalFPS, targetDiff) = (rate, Math.Abs(rate - goal));
        }
    }
}
