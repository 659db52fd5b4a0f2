namespace Vantor.SDK;

// The extra buttons that designers may add.
public partial class UIConfirmAction
{
    public abstract class CustomButton
    {
        public Icons Icon { get; protected set; }

        /// <summary>Whether it is offered for the selected object.</summary>
        public bool Active { get; protected set; }

        public Action Action { get; protected set; }

        /// <summary>Runs whenever the question is shown.</summary>
        public abstract void Init();

        public virtual void Deinit() { }

        public virtual void Close() => Instance.Close();
    }

    public class FlipButton : CustomButton
    {
        public override void Init()
        {
            Icon = Icons.flip;
            Active = Map.CurrentSelected.IsFlipable;
            Action = Flip;
        }

        static void Flip()
        {
            if (Map.CurrentSelected is { } selected)
                selected.IsFlipped = !selected.IsFlipped;
        }
    }

    /// <summary>Puts the carried entity into the player's storage, after a question.</summary>
    public class InStorageButton : CustomButton
    {
        public override void Init()
        {
            var entity = Map.CurrentSelected is MapObject { Storeable: true } selected ? selected.data.Entity : null;
            Active = entity != null && entity.isComplete && entity.GetData<ComponentShopData>() is { ShopPacks.Length: > 0 };
            if (!Active)
                return;
            Icon = Icons.storage;
            Action = () => Ask(entity);
        }

        public override void Deinit() => Action = null;

        void Ask(EntityBase entity) => GUIController.ShowDialog("instorage_title".Localize(),
        [
            GUIController.AddItemsList("instorage_text".Localize(), null),
            GUIController.AddButtonDefault("ok".Localize(), () => Store(entity)),
            GUIController.AddButtonRed("no".Localize(), Accept),
        ]);

        void Store(EntityBase entity)
        {
            Cancel();
            // Cancelling the placement of a thing that came from the storage has already put it back.
            if (!entity.IsDestroyed)
            {
                var store = entity.Controller;
                store.AddEntityInStorage(entity, true);
                foreach (var child in store.GetEntities(other => other.Parent == entity))
                    store.AddEntityInStorage(child, true);
            }
            Close();
        }
    }
}
