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
        StartServices();
        return Lessons.Template(Scene).Clone(null);
    }

    [PlayTest]
    [InlineData(false, 8, 0)]
    [InlineData(true, 0.8f, 0)]
    [InlineData(false, 8, 7)]
    [InlineData(true, 0.8f, 7)]
    public void A_vehicle_drives_through_a_bend_and_reverses_to_its_last_point(bool isSpedUp, float seconds, int daysSinceStart)
    {
        var scene = Open();
        GameLoop.Frame(daysSinceStart * 86400);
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

    [PlayTest]
    public void A_timeline_vehicle_plays_its_path_and_drives_the_next_one_by_its_points()
    {
        StartServices();
        var scene = Lessons.Template("""
            children:
              A: {}
              B: { place: { at: 0 0 3 } }
              Road: { VehiclePath: { points: [ { target: A }, { target: B, speed: 30, limit: 9 } ] } }
              Flight:
                VehiclePath:
                  timelineAnimation: !Timeline
                    Tracks: [ !ClipTrack { Name: Fly, Clips: [ { Asset: !AnimTrackClip { Clip: !AnimClip { length: 2, move: 0 0 0 > 0 4 0 } } } ] } ]
              Balloon:
                TimelinePlayer: { Bindings: { Fly: Balloon } }
                TimelineVehicleViewController: { director: Balloon }
                OnWarpEffect: { vehicle: Balloon }
            """).Clone(null);
        var (balloon, paths, heard) = (scene.GetBelow<VehicleViewController>(), scene.GetAllBelow<VehiclePath>(), "");
        VehicleController.OnFinished += (_, path) => heard += path.ObjectName + " ";
        Effects.OnEffectRequested += (_, effect) => heard += effect + " ";

        VehicleController.StartPath(balloon, paths[1]);
        Play.Wait(1);
        Assert.InRange(balloon.Transform.Position.Y, 1, 3);
        Play.Wait(1.2f);
        VehicleController.Warp(balloon, paths[0]);
        VehicleController.StartPath(balloon, paths[0]);
        Play.Wait(2);

        Assert.Equal(("Flight Puff Road ", false), (heard, balloon.IsMove));
    }
}
