namespace Vantor.Game;

/// <summary>Sends a delivery building's vehicle on its way.</summary>
public static class DeliveryTransportController
{
    public static void OnRepaired(EntityDelivery building, ICargoTransport vehicle, bool comeInOnRepair)
    {
        if (comeInOnRepair)
            vehicle.Summon(EntityDelivery.IsHandedIn(building.Requests.First()), 0);
    }

    /// <summary>Returns the action that sends the vehicle, on the route of the order's target or else on any of the routes.</summary>
    public static Action Send(EntityDelivery building, Routes[] routes, ICargoTransport vehicle, QuestInfo request)
    {
        var route = request != null ? routes.GetClamped(request.questGiver) : routes.GetRandom();
        return () => vehicle.Send(building.SecondsTillArrival, route.PathOut, route.PathIn);
    }

    public struct Routes(VehiclePath pathOut, VehiclePath pathIn)
    {
        [Stored, Description("the path on which the vehicle leaves")] VehiclePath pathOut = pathOut;
        [Stored, Description("the path on which it comes home")] VehiclePath pathIn = pathIn;

        public readonly VehiclePath PathOut => pathOut;
        public readonly VehiclePath PathIn => pathIn;
    }
}
