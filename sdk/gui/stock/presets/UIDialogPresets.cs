namespace Vantor.SDK;

/// <summary>Switches on the presets, which answer the questions of payments and other modules with stock dialogs.</summary>
public class UIDialogPresets : SceneComponent
{
    public PresetEmpty[] Presets = [];

    protected override void WhenCreated()
    {
        foreach (var preset in Presets)
            preset.Init(this);
    }

    protected override void WhenDestroyed()
    {
        foreach (var preset in Presets)
            preset.DeInit(this);
    }

    public class PresetEmpty : DataAsset
    {
        public virtual void Init(UIDialogPresets owner) { }

        public virtual void DeInit(UIDialogPresets owner) { }

        /// <summary>
        /// Offers one unit of the first missing item that is no currency and not too expensive. Returns null when there is none, or when that
        /// item has a blocked tag.
        /// </summary>
        protected static GUIController.DialogElement VideoOffer(IEnumerable<IItem> missing, double maxPrice, int blockMask, string prefix, PaymentTag tag)
        {
            foreach (var item in missing)
                if (!item.Data.Settings.IsCurrency && GamePricing.ItemPrice(item) <= maxPrice)
                    return (item.Data.TagMask & blockMask) != 0 ? null
                        : GUIController.AddVideoButton(AdTagFor(prefix, tag), null, new Item(item.id, 1));
            return null;
        }

        /// <summary>A payment without a row of its own in the ad table shares the prefix's daily views; it would have no limit otherwise.</summary>
        static string AdTagFor(string prefix, PaymentTag tag)
        {
            var own = tag?.GetTag(prefix) ?? prefix;
            return AdsVantor.FindTag(own, ignoreMinLevel: true) == null && AdsVantor.FindTag(prefix, ignoreMinLevel: true) != null ? prefix : own;
        }
    }

    public class Preset : PresetEmpty
    {
        public string titleText = "confirm";

        [Description("shows the message as a label of its own above the list, instead of as the list's title")]
        public bool useLabel;

        [Description("shows the confirm button instead of a button with buttonDefaultText")]
        public bool useConfirmButton;
        public string buttonDefaultText = "naw_button";

        [Description("adds a character who says mobText")]
        public bool useMob;
        public string mobText = "naw_mob_text";

        [Description("the ad tag of the video offer; a payment's own tag is appended")]
        public string videoButtonActionID = "item";

        /// <summary>Begins a dialog with a list and its message.</summary>
        protected List<GUIController.DialogElement> Begin(string message, Func<string, GUIController.DialogElement> createList) =>
            useLabel ? [GUIController.AddTextLabel(message), createList("")] : [createList(message)];

        /// <summary>Ends a dialog with its button and its character.</summary>
        protected void Finish(List<GUIController.DialogElement> elements, Action accept, IItem price = null)
        {
            elements.Add(useConfirmButton ? GUIController.AddButtonConfirm(accept) : GUIController.AddButtonDefault(buttonDefaultText.Localize(), accept, price));
            if (useMob)
                elements.Add(GUIController.AddMob(mobText.Localize()));
        }
    }
}
