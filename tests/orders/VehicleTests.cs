namespace Cloverfold.Tests;

public class VehicleTests
{
    const string Scene = """
        children:
          A: {}
          B: { place: { at: 0 0 3 } }
          C: { place: { at: 3 0 3 } }
          D: { place: { at: 1 0 3 } }
          Out: { VehiclePath: { timeForRoute: 2, points: [ { target: A }, { target: B, speed: 20, limit: 9 } ] } }
          In: { VehiclePath: { timeForRoute: 2, points: [ { target: B }, { target: A, speed: 20, limit: 9 } ] } }
          Bends:
            VehiclePath:
              points: [ { target: A }, { target: B, speed: 20, limit: 9 }, { target: C, speed: 20, angleAccelerate: 40, angleFromSpeed: 2, limit: 9 },
                { target: D, speed: -10, tolerance: 0.2, limit: 9 } ]
          Single: { VehiclePath: { points: [ { target: A } ] } }
          Cart:
            VehicleViewController: {}
            ModeSwitcher: { modes: { Empty: {}, Cargo: {}, Reward: {} } }
            AnimatorEventReciever: {}
            LegacyCargoTransportViewController: { _vehicle: Cart, _cargoSwitcher: Cart, eventReciever: Cart, _pathOut: Out, _pathIn: In }
        """;

    static SceneObject Open()
    {
        FrameTime.UtcNow = new DateTime(2025, 5, 5, 10, 0, 0, DateTimeKind.Utc);
        StartServices();
        return Lessons.Template(Scene).Clone(null);
    }

    [PlayTest]
    [InlineData(false, 8)]
    [InlineData(true, 0.8f)]
    public void A_vehicle_drives_through_a_bend_and_reverses_to_its_last_point(bool isSpedUp, float seconds)
    {
        var scene = Open();
        var cart = scene.GetBelow<VehicleViewController>();
        var passed = "";
        VehicleController.OnPoint += (_, point) => passed += point.Name;

        VehicleController.StartPath(cart, scene.Transform.Find("Bends").SceneObject.Get<VehiclePath>());
        if (isSpedUp)
            VehicleController.SpeedUp(cart);
        Play.Wait(seconds / 4);
        Assert.True(cart.IsMove);
        Play.Wait(seconds * 3 / 4);

        Assert.Equal(("ABCD", false), (passed, cart.IsMove));
        Assert.True(Vector3.Distance(cart.Transform.Position, new(1, 0, 3)) < 0.25f && cart.Direction.X > 0.9f);

        VehicleController.StartPath(cart, scene.Transform.Find("Single").SceneObject.Get<VehiclePath>());
        Play.Wait(2.5f);
        Assert.False(cart.IsMove);
    }

    [PlayTest]
    public void An_older_vehicle_waits_for_its_animations_and_is_back_when_the_delivery_is_due()
    {
        var cart = Open().GetBelow<LegacyCargoTransportViewController>();
        var animation = cart.SceneObject.Get<AnimatorEventReciever>();
        var heard = "";
        cart.OnLoad += () => heard += "load ";
        cart.OnUnload += () => heard += "unload ";
        cart.OnReturn += () => heard += "return";

        cart.Send(10);
        Play.Wait(1);
        Assert.False(cart.IsMoving);
        animation.MakeEvent("Load");
        Play.Wait(6);
        Assert.False(cart.IsMoving || cart.isAvailable);
        Play.Wait(3);
        Assert.Equal(("load ", true), (heard, cart.isAvailable));
        animation.MakeEvent("Unload");
        Assert.Equal("load unload return", heard);
    }
}
