namespace Ostrel.Game;

/// <summary>The aura of a hero who wears a full set. It shows while he fights, not while one looks for a place for him.</summary>
public sealed class EquipmentController : Component
{
    /// <summary>What shows.</summary>
    public SceneObject? Perfab;

    private SceneObject? root_equipment_;
    private bool showed_;

    public void show(bool bShow)
    {
        if (root_equipment_.Alive() && bShow != showed_)
        {
            root_equipment_.Active = showed_ = bShow;
        }
    }

    protected override void OnCreated()
    {
        if (Perfab != null)
        {
            Perfab.CreatePool(ObjectPool.kMinPoolLength);
            root_equipment_ = Perfab.Spawn(Object, true);
            root_equipment_.LocalPosition = Vector3.Zero;
            showed_ = true;
        }
    }

    protected override void OnDestroyed()
    {
        root_equipment_?.Recycle();
        root_equipment_ = null;
    }
}
