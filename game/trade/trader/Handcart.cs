namespace Vantor.Game;

/// <summary>A trader's vehicle. It stays away until the sale is over, and shows what it carries.</summary>
public class Handcart : Vehicle, IVehicleMoveReactor
{
    const float IdleFramesASecond = 8;

    [Stored, Description("is hidden while the cart is away")] SceneObject figure;
    [Stored] SpritePainter picture, shadow;
    [Stored] Sprite shadowStraight, shadowTurned;
    [Stored, Description("its frames while it stands empty, and with the takings")] Sprite idle, idlePaid;
    [Stored, Description("its frames on the way out and on the way home")] VehicleFigure.Look loaded, paid;
    [Stored, Description("the frames that it shows for each cell")] float framesPerCell = 10;
    [Stored] Particles dust;
    [Stored, Sound, Description("heard when it sets off")] string sound = "";

    EntityTrader trader;
    float frame;
    bool isDriving;

    public override void Init(EntityBase entity, EntityData data)
    {
        base.Init(entity, data);
        trader = (EntityTrader)entity;
        figure.SetActive(Available);
    }

    void IVehicleMoveReactor.PathBegin(PathData data)
    {
        isDriving = true;
        figure.SetActive(true);
        dust.Play();
        Sound.Play(sound);
    }

    void IVehicleMoveReactor.OnMove(Transform parent, Vector3 previous, Vector3 current, Quaternion rotation)
    {
        var step = current - previous;
        if (step.LengthSquared() < 1e-8f)
            return;
        var (isAlongX, look) = (Math.Abs(step.X) > Math.Abs(step.Z), IsGoingOut ? loaded : paid);
        Show((isAlongX ? step.X : step.Z) > 0 ? look.back : look.front, isAlongX, Math.Min(1, step.Length() * framesPerCell));
    }

    void IVehicleMoveReactor.PathDone(PathData data)
    {
        isDriving = false;
        figure.SetActive(!IsGoingOut);
        dust.Stop();
    }

    protected override void EveryFrame()
    {
        if (!isDriving && trader != null && figure.ActiveSelf)
            Show(trader.IsPendingReward ? idlePaid : idle, false, FrameTime.Delta * IdleFramesASecond);
    }

    protected override void OnAway()
    {
        if (trader.IsRepaired && !trader.IsSaleRunning)
            Summon();
    }

    void Show(Sprite movement, bool isTurned, float frames)
    {
        frame = (frame + frames) % movement.Frames.Count;
        (picture.Sprite, picture.FlipX) = (movement.Frames[(int)frame], isTurned);
        shadow.Sprite = isTurned ? shadowTurned : shadowStraight;
    }
}
