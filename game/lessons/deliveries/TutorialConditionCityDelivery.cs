/*
 * Begin takes the first delivery building and, depending on the state, completes at once or
 * subscribes to the event that reports the awaited step. The events of DeliveryController cover
 * other buildings as well, so Reached compares IDs, while the vehicle's own event completes the
 * stage directly. End removes the handlers of all states, which does nothing for those that were
 * not added.
 */
namespace Vantor.Game;

/// <summary>Waits until the first delivery building among the targets reaches a step of its orders.</summary>
public class TutorialConditionCityDelivery : TutorialCondition
{
    public enum DeliveryState : byte
    {
        OrderReady = 0,

        /// <summary>The vehicle is back and its reward waits.</summary>
        GotReward = 1,
        RewardCollected = 2,
        OrderNotReady = 3,

        /// <summary>The player has filled an order.</summary>
        QuestDone = 4,

        /// <summary>The vehicle has returned to its park.</summary>
        Delivered = 5,
    }

    public DeliveryState state = DeliveryState.RewardCollected;

    EntityDelivery delivery;
    ICargoTransport cargoTransport;

    protected override void Begin()
    {
        delivery = GetTarget<EntityDelivery>();
        if (delivery == null)
        {
            EngineLog.Error("Entity not found", this);
            Complete();
            return;
        }
        switch (state)
        {
            case DeliveryState.OrderReady or DeliveryState.OrderNotReady:
                PlayerItems.OnGlobalItemsUpdate += CheckOrders;
                // Covers orders that are in the wanted condition already; the arguments are not
                // used. The handler is added first, so that End can remove it if this call
                // completes the stage.
                CheckOrders(0, 0, null);
                break;
            // These steps may have been reached before the stage began, and then it need not wait
            // for an event. If the condition does not hold, the plain case of the same state below
            // subscribes instead.
            case DeliveryState.GotReward when delivery.IsWaitTakeReward:
            case DeliveryState.RewardCollected when delivery.IsWaitAnyRequests:
                Complete();
                break;
            case DeliveryState.GotReward:
                DeliveryController.OnTransportInPark += Reached;
                break;
            case DeliveryState.RewardCollected:
                DeliveryController.OnGetReward += Reached;
                break;
            // Orders filled earlier are not looked at; only one filled from now on counts.
            case DeliveryState.QuestDone:
                DeliveryController.OnRequestComplete += Reached;
                break;
            // Of the named states, only Delivered gets here.
            default:
                cargoTransport = delivery.GetViewComponentInChildren<ICargoTransport>();
                if (cargoTransport != null)
                    cargoTransport.OnReturn += Complete;
                else
                    GiveUp("its building has no vehicle");
                break;
        }
    }

    protected override void End()
    {
        PlayerItems.OnGlobalItemsUpdate -= CheckOrders;
        DeliveryController.OnTransportInPark -= Reached;
        DeliveryController.OnGetReward -= Reached;
        DeliveryController.OnRequestComplete -= Reached;
        if (cargoTransport != null)
            cargoTransport.OnReturn -= Complete;
        cargoTransport = null;
    }

    protected override string Autoname() => $": {state}";

    void CheckOrders(int itemId, double change, SceneObject source)
    {
        // OrderReady needs at least one ready request, OrderNotReady needs none. With one of three
        // ready, Exists gives true, so OrderReady completes and OrderNotReady goes on waiting.
        // Empty slots count as not ready.
        if (Array.Exists(delivery.Requests, static request => request is { Ready: true }) == (state == DeliveryState.OrderReady))
            Complete();
    }

    void Reached(EntityDelivery building, QuestInfo request) => Reached(building);

    void Reached(EntityDelivery building)
    {
        if (building.ID == delivery.ID)
            Complete();
    }
}
