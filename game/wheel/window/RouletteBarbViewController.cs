/*
 * Run starts one of two coroutines: SpinToPrize moves the body by script to a prize chosen
 * beforehand, while SpinFreely leaves the result to a motor and physics. Both call TrackSector as
 * they go, which stores the sector and prize under the pointer and raises OnChangeReward. Both end
 * in StopRolling, which hands the last stored prize to OnFinish. SetRewards and UsePresetReward
 * must come before Run, because the scripted spin asks the casino for a prize and looks for it
 * among the dealt ones.
 */
namespace Vantor.Game;

/// <summary>
/// Spins a wheel clockwise and reports the prize under its pointer. Every sector has its pivot at the hub and is turned one sector further
/// clockwise than the one before. Angles are degrees, counter-clockwise.
/// </summary>
public class RouletteBarbViewController : SceneComponent, IBarbViewController
{
    public enum RouletteState { roll = 0, rolling = 1, getprize = 2 }

    const float Step = FrameTime.StepLength, MostKick = 45, RelaxEachStep = 0.5f;

    [Stored] UIRouletteSector[] sectors = [];
    [Stored] Body2D rouletteBody;
    [Stored, Description("the point at which the prize is read")] RectTransform rouletteDetector;
    [Stored, Description("the wheel spins freely when its casino allows that; it needs a dynamic body and a hinge")] bool usePhysics;
    [Stored] Hinge2D rouletteJoint;
    [Stored] bool useDynamicBarb;
    [Stored, Description("the pointer that the pegs flick aside")] RectTransform dynamicBarb;
    [Stored, Sound] string soundTick = "";
    [Stored, Description("the seconds of the run-up")] float accelerateTime = 2;
    [Stored, Description("the turns during the run-up")] int accelerateTurn = 2;
    [Stored, Description("the seconds at full speed")] float extraTime = 2;
    [Stored, Description("the seconds of slowing down")] float finishTime = 6;
    [Stored, Description("the seconds between the stop and the prize")] float awardTime = 0.5f;
    [Stored, Description("the turns while it slows down")] int finishTurn = 2;

    List<ICasinoReward> rewards = [];
    ICasinoReward currentReward;
    EntityCasino casino;
    Coroutine rollRoutine;
    bool rolling, usePresetRewards, isBarbFixed;
    int currentSector = -1;
    float runTime, barbAngle;

    public event Action OnStart;
    public event Action<ICasinoReward> OnFinish, OnChangeReward;

    public RouletteState State => currentReward != null ? RouletteState.getprize : rolling ? RouletteState.rolling : RouletteState.roll;
    public bool IsDynamicBarb => useDynamicBarb && dynamicBarb != null;

    float sectorSize => 360f / sectors.Length;

    /// <summary>Rises to 2 until the end of the full speed, and then falls to 0. It sets the pitch of a tick and the strength of a flick.</summary>
    float Force
    {
        get
        {
            var (fastTime, total) = (accelerateTime + extraTime, accelerateTime + extraTime + finishTime);
            // With the default times of 2, 2 and 6 seconds this is 1 at 2 s and nearly 2 just
            // before 4 s. The slowdown then starts at 2 * (10 - 4) / 10 = 1.2 and reaches 0 at 10
            // s.
            return runTime < fastTime ? 2 * runTime / fastTime : 2 * (total - runTime) / total;
        }
    }

    public int GetPrizesCount() => sectors.Length;

    public void SetRewards(IEnumerable<ICasinoReward> prizes)
    {
        rewards = [.. prizes];
        for (var i = 0; i < sectors.Length && i < rewards.Count; i++)
            sectors[i].Init(rewards[i]);
        // Nobody has won one of these yet.
        UIRouletteSector.CurrentlySelected = null;
    }

    public ICasinoReward GetReward()
    {
        currentSector = GetCurrentSector();
        // Reading also stores: StopRolling reports this prize, and TrackSector compares the next
        // step with this sector.
        return currentReward = rewards.Get(currentSector);
    }

    public void UsePresetReward(EntityCasino casino) => (this.casino, usePresetRewards) = (casino, casino.casinoRewardGenerator.UsePresetReward);

    public void SetPosition(int sector)
    {
        var chosen = sectors[sector < 0 ? sectors.Length + sector : sector];
        // The transform turns at once, so the right prize can be read in the same frame.
        rouletteBody.Transform.Turn(new(0, 0, DirectionTo(rouletteDetector.Position) - DirectionTo(chosen.Center) - chosen.Transform.Euler.Z));
        // The window was closed before the player took his prize.
        if (casino is { CurrentReward: not null })
            UIRouletteSector.CurrentlySelected = chosen;
    }

    public int GetCurrentSector()
    {
        var first = sectors[0];
        // Measured from the pointer counter-clockwise to the far edge of sector 0. With 8 sectors
        // of 45 degrees, 22.5 means the middle of sector 0 and 67.5 the middle of sector 1.
        var angle = Wrap(DirectionTo(first.Center) + sectorSize / 2 + first.Transform.Euler.Z - DirectionTo(rouletteDetector.Position));
        // An angle of exactly 45 still gives sector 0; by the same rule 0, which equals 360, gives
        // the last sector. Min catches a rounding error that would push the index past the end.
        return angle == 0 ? sectors.Length - 1 : Math.Min((int)MathF.Ceiling(angle / sectorSize), sectors.Length) - 1;
    }

    public void Run()
    {
        if (!IsActiveAndEnabled || (rolling && MathF.Abs(rouletteBody.AngularVelocity) <= 100))
            return;
        // Physics decides only if both the wheel and the casino's generator allow it; otherwise
        // the prize is settled before the wheel moves.
        this.StartCoroutine(usePhysics && !usePresetRewards ? SpinFreely() : SpinToPrize(), ref rollRoutine);
    }

    public void StopRolling()
    {
        // The state is cleared before OnFinish, so its handlers find the wheel at rest.
        rolling = false;
        rouletteBody.AngularVelocity = 0;
        this.StopCoroutine(ref rollRoutine);
        OnFinish?.Invoke(currentReward);
    }

    protected override void WhenDisabled()
    {
        // A spin cut off here raises no OnFinish and so yields no prize. The motor is touched only
        // with usePhysics, since only that setting needs the hinge.
        this.StopCoroutine(ref rollRoutine);
        rouletteBody.AngularVelocity = 0;
        if (usePhysics)
            rouletteJoint.UseMotor = false;
        rolling = false;
        SetBarb(0);
    }

    /// <summary>
    /// The C# remainder keeps the sign, so -30 needs the added turn to become 330.
    /// </summary>
    static float Wrap(float degrees) => (degrees % 360 + 360) % 360;

    float DirectionTo(Vector3 point)
    {
        var way = point - rouletteBody.Transform.Position;
        return float.RadiansToDegrees(MathF.Atan2(way.Y, way.X));
    }

    /// <summary>The wheel would wait for ever for a prize that stands on no sector, so another one is drawn.</summary>
    ICasinoReward ChoosePrize()
    {
        // SetRewards shows no prize beyond the last sector, so those are left out of the choice.
        var shown = rewards.GetRange(0, Math.Min(rewards.Count, sectors.Length));
        for (var tries = 0; tries < 2; tries++)
            if (casino.DetermineReward() is { } prize && shown.Contains(prize))
                return prize;
        return shown.GetRandom();
    }

    IEnumerator SpinToPrize()
    {
        var determinedReward = ChoosePrize();
        // The quarter turn nearest to the rotation of the sector now under the pointer serves as
        // the rotation at which a sector's middle is there: 80 gives 90, and 345 gives 360.
        var uprightAngle = 90 * MathF.Round(Wrap(sectors[GetCurrentSector()].Transform.Euler.Z) / 90);
        OnStart?.Invoke();
        (rolling, isBarbFixed, runTime) = (true, false, 0);
        var fullSpeed = float.RadiansToDegrees(Dice.Range(9f, 15f));

        var start = rouletteBody.Rotation;
        for (Advance(); runTime < accelerateTime; Advance())
        {
            // The square gives an even acceleration: with 2 turns in 2 seconds, the wheel has made
            // 180 of its 720 degrees after 1 second.
            rouletteBody.MoveRotation(start - 360 * accelerateTurn * MathF.Pow(runTime / accelerateTime, 2));
            yield return Yield.Step;
        }
        // Full speed lasts for extraTime and then on until the chosen prize is under the pointer,
        // so the slowdown starts inside the winning sector.
        for (; runTime < accelerateTime + extraTime || currentReward != determinedReward; Advance())
        {
            rouletteBody.MoveRotation(rouletteBody.Rotation - fullSpeed * Step);
            yield return Yield.Step;
        }

        start = rouletteBody.Rotation;
        // The remainder gives the short way, between -180 and 180 degrees, so an upright angle of
        // 360 works like 0.
        var toMiddle = MathF.IEEERemainder(sectors[currentSector].Transform.Euler.Z - uprightAngle, 360);
        // Whole turns bring the same sector back, and toMiddle centres it. The random part stays
        // one degree inside either edge: with 8 sectors it is at most 21.5 of the 22.5 degrees.
        var target = start - 360 * finishTurn - toMiddle - Dice.Range(-1f, 1f) * (sectorSize / 2 - 1);
        for (var time = Step; time <= finishTime; time += Step)
        {
            // The wheel brakes hard first and creeps at the end: after half of finishTime it has
            // done 1 - 0.5^4, or 93.75 %, of the way.
            var angle = float.Lerp(start, target, 1 - MathF.Pow(1 - time / finishTime, 4));
            rouletteBody.MoveRotation(angle);
            // Within half a sector of the target new flicks are ignored, so the pointer can
            // settle.
            isBarbFixed = angle - target <= sectorSize / 2;
            yield return Yield.Step;
            Advance();
        }
        yield return Yield.Seconds(awardTime);
        StopRolling();
    }

    IEnumerator SpinFreely()
    {
        OnStart?.Invoke();
        rolling = true;
        (rouletteJoint.MotorSpeed, rouletteJoint.UseMotor) = (-Dice.Range(600f, 1300f), true);
        // The motor drives for the first second only; after that the wheel runs out by itself.
        for (var motorTime = 1f; ; motorTime -= Step)
        {
            yield return Yield.Step;
            var speed = MathF.Abs(rouletteBody.AngularVelocity);
            TrackSector((speed + 400) / 1000);
            rouletteJoint.UseMotor = motorTime > 0;
            if (motorTime > 0 || speed >= 5)
                continue;
            // Below a speed of 5 each step takes off a tenth, so that a creeping wheel comes to
            // rest: from 5 to 0.05 takes about 44 steps.
            rouletteBody.AngularVelocity *= 0.9f;
            if (speed <= 0.05f)
                break;
        }
        StopRolling();
    }

    /// <summary>One step of a controlled spin: the clock, the tick and the pointer.</summary>
    void Advance()
    {
        runTime += Step;
        // TrackSector stands first because it must run at each step, even while flicks are
        // ignored. A flick is 4.5 to 45 degrees and does not pull back a pointer that is already
        // further out.
        if (TrackSector(Force + 0.3f) && !isBarbFixed)
            barbAngle = Math.Max(barbAngle, Math.Clamp(Force, 0.1f, 1) * MostKick);
        SetBarb(Math.Max(barbAngle - RelaxEachStep, 0));
    }

    /// <summary>Returns whether another sector has come under the pointer.</summary>
    bool TrackSector(float pitch)
    {
        var sector = GetCurrentSector();
        if (sector == currentSector)
            return false;
        UIRouletteSector.CurrentlySelected = sectors[sector];
        // This call also updates currentSector; without it the same sector would be reported again
        // at the next step.
        var reward = GetReward();
        OnChangeReward?.Invoke(reward);
        if (Sound.Play(soundTick) is var tick && tick != null)
            tick.Primary.Pitch *= Math.Clamp(pitch, 0.9f, 1.3f);
        return true;
    }

    void SetBarb(float angle)
    {
        barbAngle = angle;
        if (IsDynamicBarb)
            dynamicBarb.LocalEuler = new(0, 0, angle);
    }
}
