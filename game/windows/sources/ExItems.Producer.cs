/*
 * Pairs a place where an item can be had with a price that says how hard it is to use. GetPrice
 * adds a penalty for each obstacle, and ShowByProducer picks the lowest sum. Position, object and
 * change event are passed through from Target.
 */
namespace Vantor.Game;

public static partial class ExItems
{
    /// <summary>One source of an item, with its score.</summary>
    public class Producer(IPositionDefine target, ProducerType type, ProducerInteractPrice price) : IPositionDefine, IObjectGetter
    {
        public readonly IPositionDefine Target = target;
        public readonly ProducerType Type = type;
        public readonly ProducerInteractPrice InteractPrice = price;

        public Producer(SceneObject target, ProducerType type, ProducerInteractPrice price) : this(new GOWrapper(target), type, price) { }

        public event Action OnGameObjectChanged
        {
            // A target that is no IObjectGetter has no such event, and subscribing to it does
            // nothing.
            add => (Target as IObjectGetter)?.OnGameObjectChanged += value;
            remove => (Target as IObjectGetter)?.OnGameObjectChanged -= value;
        }

        public Vector3 Position => Target.Position;

        public static ProducerInteractPrice GetPrice(bool isVisible, bool isClickable, bool isAvailable, bool gotResources = true, int extraPrice = 0)
        {
            // Penalties add up on top of extraPrice. A hidden source that is also unavailable
            // costs extraPrice + NotVisible + NotAvailable, and one without obstacles costs just
            // extraPrice.
            var price = (ProducerInteractPrice)extraPrice;
            if (!isVisible)
                price += (int)ProducerInteractPrice.NotVisible;
            if (!isClickable)
                price += (int)ProducerInteractPrice.NotClickable;
            if (!isAvailable)
                price += (int)ProducerInteractPrice.NotAvailable;
            if (!gotResources)
                price += (int)ProducerInteractPrice.NotEnoughResources;
            return price;
        }

        /// <summary>
        /// An entity without a view object counts as not visible. One without IIsClickable data
        /// counts as clickable.
        /// </summary>
        public static ProducerInteractPrice GetPrice(EntityBase entity, bool isAvailable, bool gotResources = true, int extraPrice = 0) =>
            GetPrice(entity.ViewObject != null, entity.GetData<IIsClickable>()?.IsClickable ?? true, isAvailable, gotResources, extraPrice);

        public SceneObject GetGameObject() => Target is IObjectGetter getter ? getter.GetGameObject() : null;
    }
}
