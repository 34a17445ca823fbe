namespace VxMatch3;

/// <summary>A mechanic that concerns the whole board, like a conveyor belt; the board steps it once a simulation step.</summary>
public abstract class BoardComponent
{
    public virtual void Update(float deltaTime) { }
}
