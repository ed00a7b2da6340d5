public static class ModelAccess
{
    extension<T>(T) where T : Vexal.UI.Model, new()
    {
        /// <summary>The one instance of a model, made at the first access: <c>StoreModel.Instance</c>.</summary>
        public static T Instance => Vexal.UI.ModelCenter.Instance.GetModel<T>();
    }
}
