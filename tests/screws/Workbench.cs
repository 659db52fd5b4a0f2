namespace Cloverfold.Tests;

/// <summary>A lid in front of a camera of its own, without the valley and the game's windows.</summary>
sealed class Workbench
{
    /// <summary>A player moves again when no plate is faster than this.</summary>
    const float CalmSpeed = 0.35f, CalmSeconds = 0.3f, MostWait = 4;

    public Workbench(string lidName)
    {
        if (SceneObject.AtPath("Bench") == null)
        {
            var camera = new SceneObject("Bench").Add<Camera>();
            (camera.Orthographic, camera.Size, camera.Transform.Position) = (true, 3.6f, new(0, 0.3f, -10));
        }
        Lid = AssetStore.Load<SceneObject>("screws/lids/" + lidName).Clone(null).Get<Lid>();
        Board = Lid.SceneObject.Get<BoltsLevel>();
        Play.Frames(5);
    }

    public Lid Lid { get; }
    public BoltsLevel Board { get; }

    public static bool IsCalm(BoltsLevel board) =>
        board.irons.TrueForAll(static iron => iron.rb.Velocity.Length() < CalmSpeed && Math.Abs(iron.rb.AngularVelocity) < 20);

    /// <summary>Waits as a player does, until the plates have nearly stopped.</summary>
    public static void Settle(BoltsLevel board)
    {
        float start = FrameTime.Now, calmSince = start;
        while (board != null && FrameTime.Now - calmSince < CalmSeconds && FrameTime.Now - start < MostWait)
        {
            Play.Frames(1);
            if (board != null && !IsCalm(board))
                calmSince = FrameTime.Now;
        }
    }

    public void Touch(string hole) => Board.Touch(Lid.HoleAt(hole).Point);

    public void Move(string from, string to)
    {
        Touch(from);
        Touch(to);
        Assert.True(Lid.HoleAt(from).IsFree, $"{Lid.ObjectName}: the screw did not go from {from} to {to}.");
        Settle(Board);
    }
}
