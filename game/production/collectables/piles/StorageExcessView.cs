/*
 * Picks the sprite of a pile and plays particles while GetAddableItemToStorage returns anything.
 * Init binds the view to its pile, draws both once, then subscribes to tag changes for the sprite
 * and to item and capacity changes for the particles. WhenDestroyed removes these subscriptions.
 */
namespace Vantor.Game;

/// <summary>Shows a pile by the tags of its goods, and lets it shine while some of them would fit.</summary>
public class StorageExcessView : SceneComponent, IEntityView, IViewModel
{
    [Stored, Description("the first that shares a tag with the pile is shown")]
    List<TagView> tagViews = [];

    [Stored] SpritePainter renderer;
    [Stored] Sprite defaultView;
    [Stored] Particles particles;

    [Stored, Description("a pile of one kind of goods shows their icon")]
    bool showIconForSingleType;

    EntityStorageExcess pile;

    public bool CanGetItem => pile != null && !pile.IsDestroyed && pile.GetAddableItemToStorage().Count > 0;

    public void Init(EntityBase entity, EntityData entityData)
    {
        pile = entity as EntityStorageExcess;
        if (pile == null)
            return;
        UpdateVisuals();
        UpdateParticles();
        pile.OnTagChanged += UpdateVisuals;
        PlayerItems.OnGlobalItemsUpdate += OnItemsUpdate;
        PlayerItems.Storage.OnCapacityChanged += OnCapacityChanged;
    }

    public void UpdateVisuals()
    {
        var tagged = tagViews.Find(view => view.TagList.Exists(pile.ItemTags.Contains))?.View;
        // The icon needs exactly one entry in the pile; otherwise the matching tag view is used,
        // then defaultView.
        ChangeVisuals(showIconForSingleType && pile.InnerStorage is [var only] ? only.Data.IconDrop : tagged != null ? tagged : defaultView);
    }

    public void UpdateParticles()
    {
        if (particles == null)
            return;
        if (!CanGetItem)
            particles.Stop();
        else if (!particles.IsPlaying)
            particles.Play();
    }

    public void ChangeVisuals(Sprite sprite) => renderer.Sprite = sprite;

    protected override void WhenDestroyed()
    {
        // ReferenceEquals skips any overloaded equality, so only a pile that was never set is
        // passed over.
        if (!ReferenceEquals(pile, null))
            pile.OnTagChanged -= UpdateVisuals;
        PlayerItems.OnGlobalItemsUpdate -= OnItemsUpdate;
        PlayerItems.Storage.OnCapacityChanged -= OnCapacityChanged;
    }

    void OnItemsUpdate(int id, double count, SceneObject source) => UpdateParticles();

    void OnCapacityChanged(PlayerItems.Storage storage, double previous, double current) => UpdateParticles();

    public class TagView
    {
        [Stored, ItemTagMask] int tagMask;
        public Sprite View;

        /// <summary>
        /// Bit n stands for entry n of the database's tags, so a mask of 5 gives entries 0 and 2.
        /// Reordering those tags changes what stored masks mean.
        /// </summary>
        public List<string> TagList
        {
            get
            {
                var (all, names) = (ItemDatabase.Instance.Tags, new List<string>());
                for (var bit = 0; bit < all.Length; bit++)
                    if ((tagMask & 1 << bit) != 0)
                        names.Add(all[bit]);
                return names;
            }
        }
    }
}
